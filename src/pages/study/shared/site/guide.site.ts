import { makeId, say, type SiteAnswers } from '~/local/site/types'

/** A question of each kind: one answer, right or wrong. */
const practice = () => [
  {
    id: makeId('guideQuestion', 0),
    type: 1,
    sequence: 1,
    content: say('上锁挂牌的第一步是什么？', 'What is the first step of lock-out?'),
    parsing: say('先告知受影响的同事，再停机。', 'Tell those affected before the machine stops.'),
    attrs: [say('通知相关人员', 'Tell those affected'), say('挂上锁具', 'Put on the lock')].map((value, name) => ({
      id: makeId('guideChoice', name),
      questionId: makeId('guideQuestion', 0),
      index: name,
      name,
      value,
      type: name,
    })),
  },
  {
    id: makeId('guideQuestion', 1),
    type: 3,
    sequence: 2,
    content: say('钥匙可以交给同事代管。', 'A colleague may keep your key.'),
    parsing: say('谁上锁，谁保管钥匙。', 'Whoever locks keeps the key.'),
    attrs: [
      { id: makeId('guideChoice', 2), questionId: makeId('guideQuestion', 1), index: 0, name: 0, value: '', type: 0 },
    ],
  },
]

export default {
  'GET api/v1/course-study/guide-study/practice': practice,
  'POST api/v1/course-study/guide-study/practice/reset': () => undefined,
} satisfies SiteAnswers
