/*
 * Checks that postText joins blanks, closes gaps beside Chinese signs, drops markup and adds one
 * mark per picture.
 */
import { expect, test } from 'vitest'
import { postText } from './postText'

test.each([
  ['<div>see you   there</div>', [], 'see you there'],
  ['<p>明 天 见</p> <p>Room 3</p>', [], '明天见Room 3'],
  ['<img src=x onerror=alert(1)>您好', [1, 2], expect.stringMatching(/^您好(\[.+\]){2}$/)],
])('the post %j reads %j', (content, commentImage, text) =>
  expect(postText({ id: '1', content, commentImage })).toEqual(text),
)
