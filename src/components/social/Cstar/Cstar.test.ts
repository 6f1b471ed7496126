/*
 * Mounts Cstar with one rating state after another and checks what is drawn: a filled bar with its
 * number, the unrated mark, or nothing at all.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import Cstar from './Cstar.vue'

// A score of 85 fills 0.7 of itself, 59.5%, or with the flag 0.8 of itself, 68%; the number stays
// 8.5.
test.each([
  [{ status: 3, avgScore: 85 }, '59.5%', '8.5'],
  [{ status: 3, avgScore: 85, csOldGensee: true }, '68%', '8.5'],
])('%j fills %s of the bar beside %s', (data, width, text) => {
  const stars = mount(Cstar, { props: { data } })
  expect(stars.get<HTMLElement>('.filled').element.style.width).toBe(width)
  expect(stars.get('.number').text()).toBe(text)
})

test('nobody has rated it: that is no zero', () => {
  const stars = mount(Cstar, { props: { data: { status: 2 } } })
  expect(stars.find('.bar').exists()).toBe(false)
  expect(stars.find('.unrated').exists()).toBe(true)
})

test('a room that has not started shows nothing', () => {
  expect(mount(Cstar, { props: { data: { status: 1, avgScore: 85 } } }).element.childElementCount).toBe(0)
})
