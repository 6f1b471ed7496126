/*
 * Declares the routes of the expert area, from the lists behind the panel's figures to the
 * member's own tags and the application for a topic. Components are given as functions with a
 * dynamic import, which keeps the pages out of this module's own code. Names must be unique, as
 * pages are opened by them.
 */
import type { AreaRoute } from '@/contracts/route'
import { withBlockTexts } from '../shared/withBlockTexts'
import type { ContentList } from './content/contentActions'

/** Behind a figure of the expert's panel, whose settings name the address. */
const figure = (path: string, list: ContentList): AreaRoute => ({
  path: `/center/expert/${path}/:range/:id/:type`,
  name: `expert-${path}`,
  meta: { keepAlive: true },
  component: withBlockTexts(() => import('./content/ExpertContentList.vue')),
  props: { list },
})

/**
 * The first word goes into both path and name, so 'my-content' gives
 * /center/expert/my-content/:range/:id/:type and the name expert-my-content. The second reaches
 * the shared component as its `list` prop.
 */
export const routes: AreaRoute[] = [
  figure('my-content', 'content'),
  figure('my-discuss', 'discuss'),
  figure('wait-discuss', 'wait'),
  {
    path: '/center/expert/list',
    name: 'MyExpertList',
    meta: { keepAlive: true },
    component: withBlockTexts(() => import('./content/ExpertCenterList.vue')),
  },
  {
    path: '/center/expert/follow/:range/:id/:type',
    name: 'expertFollow',
    component: withBlockTexts(() => import('./people/ExpertFollow.vue')),
  },
  {
    path: '/center/expert/points/:range/:id/:type',
    name: 'expert-points',
    // Has the same parameters as the figures, but a component of its own and no keepAlive.
    component: () => import('./people/ExpertIntegral.vue'),
  },
  {
    path: '/center/expert/topics/:type',
    name: 'expertTopics',
    meta: { keepAlive: true },
    component: withBlockTexts(() => import('./topics/ExpertTopicsList.vue')),
  },
  {
    path: '/center/expert/intelligence',
    name: 'Intelligence',
    meta: { title: 'mrl.share.professor.aptitude', keepAlive: true },
    component: () => import('./Intelligence.vue'),
  },
  {
    path: '/profile/expert',
    name: 'profile-expert',
    meta: { title: 'mrl.expert.profile', keepAlive: true },
    component: withBlockTexts(() => import('./ProfileMyExpert.vue')),
  },
  {
    path: '/profile/expertTags',
    name: 'profile-expertTags',
    // Kept while the member searches: both pages share the choice.
    meta: { title: 'mrl.102421', keepAlive: true },
    component: () => import('./topics/ProfileExpertTags.vue'),
  },
  {
    path: '/profile/expertTopics',
    name: 'profile-expertTopics',
    meta: { title: 'mrl.102421', keepAlive: true },
    // The same component as for profile-expertTags; only `isAdding` tells it which of the two
    // pages it is.
    component: () => import('./topics/ProfileExpertTags.vue'),
    props: { isAdding: true },
  },
  {
    path: '/profile/expertTags/search',
    name: 'profileTagsSearch',
    meta: { title: 'mrl.105130' },
    component: () => import('./topics/ProfileMyExpertTagsSearch.vue'),
  },
  {
    path: '/topics/apply',
    name: 'ExpertTopicApply',
    meta: { title: 'mrl.102375' },
    component: () => import('./topics/ExpertTopicApply.vue'),
  },
]
