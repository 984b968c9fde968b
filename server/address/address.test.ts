/*
 * Sends texts as people copy them to the address resolution, with a shop opened for each case. The
 * first table is about region and street, the second about finding the name among labels, commas
 * and loose blanks.
 */
import { expect, test } from 'vitest'
import { shop } from '../testShop'

// The last three rows expect no region: 朝阳区 lies in more than one city, 东区 belongs to an estate's
// name, and the 南京 of a street comes without a county. The street then keeps the whole text.
test.each([
  ['北京市北京市朝阳区建国路1号', '北京市北京市朝阳区', '建国路1号'],
  ['北京朝阳区建国路1号', '北京市北京市朝阳区', '建国路1号'],
  ['广东省 深圳市 南山区 科技园一路9号', '广东省深圳市南山区', '科技园一路9号'],
  ['浙江杭州西湖区文三路100号', '浙江省杭州市西湖区', '文三路100号'],
  ['昆山市花桥镇1号', '江苏省苏州市昆山市', '花桥镇1号'],
  ['吉林市船营区北京路1号', '吉林省吉林市船营区', '北京路1号'],
  ['朝阳区建国路1号', '', '朝阳区建国路1号'],
  ['紫金花园东区3幢', '', '紫金花园东区3幢'],
  ['南京东路8号', '', '南京东路8号'],
])('"%s" lies in "%s"', async (text, region, street) => {
  const ask = await (await shop())('member')
  const copied = `王小北 13900000009 ${text}`
  const { data } = await ask(`GET /api/user/address/resolution?address=${encodeURIComponent(copied)}`)
  expect([data.name, data.phone, data.province + data.city + data.county, data.address]).toEqual([
    '王小北',
    '13900000009',
    region,
    street,
  ])
})

// Blanks inside the street are gone from the result, because its parts are joined without them.
test.each([
  ['浙江省杭州市西湖区文三路 100 号云栖小区 3 幢 502 室 林晓月 13800000001', '林晓月', '文三路100号云栖小区3幢502室'],
  ['浙江省杭州市西湖区文三路100号，张伟（收），电话 13812345678', '张伟', '文三路100号'],
  ['收件人 张伟 电话 13812345678 地址 浙江省杭州市西湖区文三路100号', '张伟', '文三路100号'],
])('in "%s" the name is %s', async (copied, name, street) => {
  const ask = await (await shop())('member')
  const { data } = await ask(`GET /api/user/address/resolution?address=${encodeURIComponent(copied)}`)
  expect([data.name, data.address]).toEqual([name, street])
})
