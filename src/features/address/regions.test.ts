/*
 * Checks on real area data that regionCodes and regionWheels begin at the wanted region and put
 * the first entry wherever a part is unknown or belongs elsewhere.
 */
import { areaList } from '@vant/area-data'
import { expect, test } from 'vitest'
import { regionCodes, regionWheels } from './regions'

const names = (codes: readonly (string | undefined)[]) => {
  const { wheels, values } = regionWheels(areaList, codes)
  return wheels.map(({ options }, at) => options.find(({ value }) => value === values[at])!.text).join('-')
}

test('begins where it is told, by positions or by names', () => {
  expect(names(regionCodes(areaList, [0, 0, 1]))).toBe('北京市-北京市-西城区')
  expect(names(regionCodes(areaList, ['广东省', '深圳市', '南山区']))).toBe('广东省-深圳市-南山区')
  // The unknown city becomes the first one, 广州市; 南山区 isn't in it, so the district falls back as
  // well.
  expect(names(regionCodes(areaList, ['广东省', '不存在', '南山区']))).toBe('广东省-广州市-荔湾区')
})

test('another province brings its own first city and district', () => {
  expect(names(['330000', '440300', '440305'])).toBe('浙江省-杭州市-上城区')
})
