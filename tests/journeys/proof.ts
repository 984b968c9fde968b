import type { App } from './phone'

/** What proves a bank transfer, from the button on; 提交 is still to be tapped. */
export async function fillInProof(app: App) {
  await app.tap('上传打款截图')
  await app.type('请输入打款银行账号', '6200000011112222')
  await app.tap('请选择')
  await app.tap(/^确[定认]$/)
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('添加')])
  await chooser.setFiles({
    name: 'proof.png',
    mimeType: 'image/png',
    buffer: await app.page.screenshot({ clip: { x: 0, y: 0, width: 40, height: 40 } }),
  })
  await app.screen.locator('img[src*="/dev/files/"]').waitFor()
}
export async function prove(app: App) {
  await fillInProof(app)
  await app.tap('提交')
}
