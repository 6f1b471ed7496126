import { expect, test } from 'vitest'
import { aboutItem } from './aboutItem'

const all = { showPaymentInfo: true, showMarking: true, showStudyTimes: true }

test.each([
  ['a price takes the place of the rating', { dataType: 9, label: 1 }, all, true, { payLabel: 'mrl.213212190776365056', showStarBar: false }],
  ['no price is told while the company sells nothing', { dataType: 9, label: 1 }, all, false, { payLabel: undefined, showStarBar: false }],
  ['without a price the rating stands', { dataType: 9 }, all, true, { payLabel: undefined, showStarBar: true }],
  ['competitions are not rated', { dataType: 13 }, all, true, { showStarBar: false }],
  ['nothing is shown that nobody switched on', { dataType: 9, label: 1 }, {}, true, { payLabel: undefined, showStarBar: false, showStudyTimes: false }],
])('%s', (_, item, params, isPayOpen, about) => expect(aboutItem(item, params, isPayOpen)).toMatchObject(about))
