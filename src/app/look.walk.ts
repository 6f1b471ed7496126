/*
 * Takes pictures of an agreement after the tap on sign and after going back; it asserts nothing,
 * and the waits let the view settle.
 */
import { screenshot, test } from '~/local/walk/walk'
test('agreement', { retry: 0, timeout: 20000 }, async ({ open }) => {
  const p = await open('/task/todo', { as: 'member' })
  await p.getByText('脱产培训协议').first().tap()
  await p.getByText('签署', { exact: true }).first().tap()
  await p.waitForTimeout(700)
  await screenshot(p, 'agree2')
  await p.goBack()
  await p.waitForTimeout(900)
  await screenshot(p, 'agree3')
})
