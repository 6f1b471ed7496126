/*
 * Pins both the choice and the order of a card's buttons: each row joins the returned list with
 * spaces, so the empty text means that no button is offered.
 */
import { expect, test } from 'vitest'
import { cardActions } from './cardActions'

test.each([
  [1, true, false, 'start share edit withdraw'],
  [1, false, true, 'start share'],
  [1, false, false, 'enter'],
  [2, true, false, 'enter share end'],
  [2, false, false, 'enter'],
  [3, true, false, 'watch'],
  [4, true, false, 'edit withdraw'],
  [5, true, false, 'edit withdraw'],
  [4, false, true, ''],
  [0, true, false, 'withdraw'],
])('state %i, made by me %s, helper %s: %s', (actionType, meCreate, liveIsAssistant, actions) =>
  expect(cardActions({ actionType, meCreate, liveIsAssistant }).join(' ')).toBe(actions),
)
