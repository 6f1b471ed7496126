/*
 * Lists the question bank's routes for the router. Each page sits behind a dynamic `import()`, so
 * its code is loaded only when the route is first needed. Titles are message keys, not texts.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/question-bank/index',
    name: 'question-bank',
    meta: { keepAlive: true },
    component: () => import('./QuestionBank.vue'),
  },
  {
    path: '/simulator-test',
    name: 'simulator-test',
    meta: { title: 'mrl.397343224852779008', keepAlive: true },
    component: () => import('./QuestionIndexSimulatorTest.vue'),
  },
  {
    path: '/question-bank/practise-catalog',
    name: 'practise-catalog',
    meta: { title: 'mrl.397343274999877632', keepAlive: true },
    component: () => import('./PractiseCatalog.vue'),
  },
  {
    path: '/question-bank/practise-dir/:id',
    name: 'practise-catalog-dir',
    meta: { keepAlive: true },
    // `:id` matches one path segment, which the page gets as `params.id`.
    component: () => import('./PractiseCatalogDir.vue'),
  },
  {
    path: '/question-bank/practise-question',
    name: 'practise-question',
    // Without `meta` here vue-router supplies an empty object, so neither `keepAlive` nor a title
    // is set.
    component: () => import('./PractiseQuestion.vue'),
  },
  {
    path: '/question-bank/wrong-question',
    name: 'wrong-question',
    meta: { title: 'mrl.105160' },
    component: () => import('./WrongQuestion.vue'),
  },
  { path: '/question-bank/practise-wrong', name: 'practise-wrong', component: () => import('./PractiseWrong.vue') },
  { path: '/question-bank/answer-report', name: 'answer-report', component: () => import('./BankAnswerReport.vue') },
]
