/*
 * Lets the user type a room number and returns it as roomName, the name that the opening page
 * reads, along with the building it was given.
 */
import { makeId } from '~/local/site/types'
import { button, field, page } from '../build'
import type { SamplePage } from '../lowCode.site'

/** Opened by another page; hands back the room. */
const roomChoice: SamplePage = () =>
  page(
    makeId('lowCodeRoom', 1),
    '选择教室 | Choose a room',
    [
      field('input', 'name0001', '房间号 | Number'),
      button('done0001', '选定 | Choose', [
        { type: 'setSystemAction', subType: 'setReturn' },
        { type: 'setSystemAction', subType: 'closePage' },
      ]),
    ],
    {
      params: ['building'],
      returnParams: [
        { code: 'building', dataType: 'SHORT_TEXT', assignType: 2, rightValue: [1, 'building'] },
        { code: 'roomName', dataType: 'SHORT_TEXT', assignType: 2, rightValue: [2, 'name0001'] },
      ],
    },
  )
/**
 * The order of the two actions matters: setReturn has to hand over the values before closePage
 * ends the page.
 */
export default roomChoice
