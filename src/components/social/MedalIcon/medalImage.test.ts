/*
 * Checks getMedalImageStyle by the address and offset it returns, then MedalIcon by whether an
 * icon appears and which strip it uses.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import MedalIcon from './MedalIcon.vue'
import { getMedalImageStyle } from './medalImage'

const STRIP = 'app:/engine/images/medal-icons/medal'

// Level 3 is the third frame, so the offset is (3 - 1) hundred percent; level 1 and the lock give
// "-000%". Two characters such as "10" are no level but an address, with offset "0".
test.each([
  [{ medalType: 4, medalLevel: '3' }, `${STRIP}-4.png`, '-200%'],
  [{ medalType: '12', medalLevel: 1 }, `${STRIP}-12.png`, '-000%'],
  [{ medalType: 4, medalLevel: '3', useLock: true }, `${STRIP}-0.png`, '-000%'],
  [{ medalType: 13, medalLevel: '2' }, '', '-100%'],
  [{ medalType: 13, medalLevel: 'default/M00/own.png', useLock: true }, 'app:default/M00/own.png', '0'],
  [{ medalType: 1, medalLevel: '10' }, 'app:10', '0'],
])('%o', (medal, imageSrc, positionY) => {
  expect(getMedalImageStyle({ ...medal, imgRedirectToCDN: (path) => `app:${path}` })).toMatchObject({
    imageSrc,
    positionY,
  })
})

test('a kind without pictures draws nothing', () => {
  const icon = (medalType: number) =>
    mount(MedalIcon, { attrs: { 'medal-type': medalType, disabled: true } }).find('i.disabled')
  expect(icon(13).exists()).toBe(false)
  expect(icon(2).attributes('style')).toContain('medal-2.png')
})
