/*
 * Compares what `plainText` reads from markup: blocks and cells end up one space apart, while
 * inline tags add none.
 */
import { expect, test } from 'vitest'
import { plainText } from './markupText'

// In the last row `&nbsp;` survives the joining of spaces; the final `trim` removes it.
test.each([
  ['<p>Wear <b>gloves</b>.</p><p>Then start.</p>', 'Wear gloves. Then start.'],
  ['<h3>Title</h3>text', 'Title text'],
  ['One<br>two<ul><li>three</li><li>four</li></ul>', 'One two three four'],
  ['<table><tbody><tr><td>a</td><td>b</td></tr><tr><td>c</td></tr></tbody></table>', 'a b c'],
  ['a &lt; b', 'a < b'],
  ['<p>&#xemoji7;Wear&#xemoji12; gloves.</p>', 'Wear gloves.'],
  ['<p><br></p><div><br></div><p>&nbsp;</p>', ''],
])('%s reads "%s"', (html, text) => expect(plainText(html)).toBe(text))
