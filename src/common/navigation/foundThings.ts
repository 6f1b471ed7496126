/*
 * Maps each area of a search to a function that opens a find by its id. The helpers `thing`,
 * `page` and `record` build most of these functions; the others are written out because their page
 * takes the id under another name or inside a hand-written path. Opening itself is left to
 * `openThing` and `openPage`.
 */
import { appKnowledgeCaseUrl, appSkillIdentificationUrl } from '../guests/tenantPages'
import { openPage } from './navigation'
import { openThing, type ThingKind } from './openThing'

const thing =
  (kind: ThingKind, more = {}) =>
  (id: string) =>
    openThing(kind, id, more)
/**
 * `openPage` puts `id` into the path only where the route has an ":id"; otherwise it travels
 * beside the address in the history state.
 */
const page = (name: string) => (id: string) => openPage({ name, params: { id } })
const record = (path: string) => (formId: string) => openPage({ path, query: { formId } })

/** Opens what a search has found, by the area that it was found in. */
export const foundThings = {
  course: thing('course'),
  special: thing('subject'),
  gensee: thing('live'),
  exam: thing('exam'),
  class: thing('class'),
  activity: thing('survey'),
  knowledge: thing('knowledge'),
  competition: thing('competition'),
  knowledgeOperation: thing('article'),
  question: thing('question', { type: 2 }),
  article: thing('question', { type: 3 }),
  // Encoded because the path is put together by hand: an id "a/b" has to stay one segment,
  // "a%2Fb".
  topic: (id: string) => openPage(`/topicDetails/${encodeURIComponent(id)}`),
  expert: page('expertDetails'),
  lecturer: (id: string) => openPage({ name: 'teacherPage', query: { lecturerId: id, memberId: id } }),
  shop: page('integral-mall-detail'),
  identify: record(appSkillIdentificationUrl),
  knowledgeCircle: page('knowledge-community-home'),
  knowledgeCase: record(appKnowledgeCaseUrl),
  aiCoach: page('coach-detail'),
  aiLadderPlayer: page('aigc-task-detail'),
  randomConnection: (practiceId: string) => openPage({ name: 'practise-question', query: { practiceId } }),
  menuDir: page('practise-catalog-dir'),
  simulatedExam: thing('exam'),
  pkGame: (id: string) => openPage(`/game/goPk/${encodeURIComponent(id)}`),
  practicePass: (gameId: string) => openPage({ name: 'gameSectionList', params: { gameId } }),
  // With its id alone the book of wrong questions would open: the games' own home lists all practices.
  answerPractice: (id: string, type?: string | number) =>
    openPage(type ? { name: 'postAnswerPage', query: { id, type } } : { name: 'game' }),
}
/**
 * Derived from the keys above, so a new area is part of the type as soon as it has an entry.
 */
export type FoundKind = keyof typeof foundThings
