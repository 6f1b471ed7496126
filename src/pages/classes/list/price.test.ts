/*
 * Checks which price a class shows now and which it had before.
 */
import { expect, test } from 'vitest'
import { priceOf } from './price'

// Amounts are in hundredths: 850 and 1000 read as 8.5 and 10. Where both are equal, `before` is
// undefined.
test.each([
  ['outside paid content', {}, undefined],
  ['for members only', { label: 0, payType: 3, cardName: '金卡' } as const, ['mrl.204707 金卡', undefined]],
  [
    'cheaper than before',
    { label: 1, payType: 2, coin: 1000, discountCoin: 850 } as const,
    ['8.5mrl.215034792150962176', '10mrl.215034792150962176'],
  ],
  ['in coins', { label: 1, payType: 1, coin: 1000, discountCoin: 1000 } as const, ['10星币', undefined]],
  ['free for now', { label: 2, coin: 1000, discountCoin: 0 }, ['mrl.105123', '10星币']],
])('a class %s', (_name, item, shown) => {
  const price = priceOf(item, '星币')
  expect(price && [price.now, price.before]).toEqual(shown)
})
