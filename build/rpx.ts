// 750rpx are the width of the phone's screen. Styles and templates may use the unit; computed sizes call rpx(n).
import type { ExpressionNode, NodeTransform } from '@vue/compiler-core'
import type { Plugin } from 'postcss'

const RPX = /(?<![\w.#-])(-?(?:\d+\.?\d*|\.\d+))rpx\b/g
const toCss = (text: string) =>
  text.replace(RPX, (_, n: string) => (Number(n) === 0 ? '0px' : `calc(${n} * var(--rpx))`))

/** In styles: 20rpx → calc(20 * var(--rpx)). */
export const rpx = (): Plugin => ({
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx')) declaration.value = toCss(declaration.value)
  },
})

/** An expression with names in it comes in pieces. */
function inExpression(expression: ExpressionNode) {
  if ('content' in expression) expression.content = toCss(expression.content)
  else expression.children = expression.children.map((part) => (typeof part === 'string' ? toCss(part) : part))
}

/** In templates: style="width: 20rpx", :style="{ width: '20rpx' }" and <van-image width="160rpx">. */
export const rpxTemplate: NodeTransform = (node) => {
  if (node.type !== 1) return
  for (const prop of node.props) {
    if (prop.type === 6 && prop.value?.content.includes('rpx')) prop.value.content = toCss(prop.value.content)
    if (prop.type === 7 && prop.exp?.loc.source.includes('rpx')) inExpression(prop.exp)
  }
}
