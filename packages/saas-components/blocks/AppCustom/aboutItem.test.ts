/*
 * A table of cases for `aboutItem`: an item, the widget's switches and the place go in, and the
 * result is compared only in the fields that a case names, as `toMatchObject` allows others.
 */
import { expect, test } from 'vitest'
import { aboutItem } from './aboutItem'

/**
 * With every switch on, the outcome depends on the item and its place alone.
 */
const all = { showPaymentInfo: true, showMarking: true, showStudyTimes: true }

// Label 1 picks the second entry of `LABELS`. In the second case the rating stays away although no
// price shows, because it looks at the item's label and not at `isPayOpen`. In the last case
// `showPaymentInfo` is missing, and `isVideo` alone lets the price through.
test.each([
  [
    'a price takes the place of the rating',
    { dataType: 9, label: 1 },
    all,
    { isPayOpen: true },
    { payLabel: 'mrl.213212190776365056', showStarBar: false },
  ],
  [
    'no price is told while the company sells nothing',
    { dataType: 9, label: 1 },
    all,
    { isPayOpen: false },
    { payLabel: undefined, showStarBar: false },
  ],
  [
    'without a price the rating stands',
    { dataType: 9 },
    all,
    { isPayOpen: true },
    { payLabel: undefined, showStarBar: true },
  ],
  ['competitions are not rated', { dataType: 13 }, all, { isPayOpen: true }, { showStarBar: false }],
  [
    'nothing is shown that nobody switched on',
    { dataType: 9, label: 1 },
    {},
    { isPayOpen: true },
    { payLabel: undefined, showStarBar: false, showStudyTimes: false },
  ],
  [
    'beside a video the price shows whatever is switched on, and the rating too',
    { dataType: 9, label: 1 },
    { showMarking: true },
    { isPayOpen: true, isVideo: true },
    { payLabel: 'mrl.213212190776365056', showStarBar: true },
  ],
])('%s', (_, item, params, place, about) => expect(aboutItem(item, params, place)).toMatchObject(about))
