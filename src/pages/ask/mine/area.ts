/*
 * Declares the routes under /profile for the member's own community pages; each page's component
 * is imported when its route asks for it. Four lists of posts share one component and differ by
 * the prop they are given, while the other pages have a component each. Every route carries a
 * title key and the keepAlive mark in its meta.
 */
import type { AreaRoute } from '@/contracts/route'

/**
 * The last part of the path doubles as the `kind` prop, so renaming a path also changes what the
 * shared component is told: 'myAskAnswer' gives /profile/myAskAnswer and kind 'myAskAnswer'.
 */
const posts = (path: string, name: string, title: string): AreaRoute => ({
  path: `/profile/${path}`,
  name,
  meta: { title, keepAlive: true },
  component: () => import('./ProfileMyPosts.vue'),
  props: { kind: path },
})

export const routes: AreaRoute[] = [
  {
    path: '/profile/myAsk',
    name: 'profile-ask',
    meta: { title: 'mrl.102674', keepAlive: true },
    component: () => import('./ProfileMyAsk.vue'),
  },
  posts('myAskContent', 'profile-myAskContent', 'mrl.ask.followedPosts'),
  posts('myAskQuestion', 'profile-myAskQuestion', 'mrl.203108'),
  posts('myAskArticle', 'profile-myAskArticle', 'mrl.ask.ownArticles'),
  posts('myAskAnswer', 'profile-myAskAnswer', 'mrl.203110'),
  {
    path: '/profile/myAskExpert',
    name: 'profile-myAskExpert',
    meta: { title: 'mrl.102668', keepAlive: true },
    component: () => import('./ProfileMyAskExpert.vue'),
  },
  {
    path: '/profile/myManagement',
    name: 'profile-myManagement',
    meta: { title: 'mrl.102670', keepAlive: true },
    component: () => import('./ProfileMyManagement.vue'),
  },
  {
    path: '/profile/mySubscribe',
    name: 'profile-mySubscribe',
    meta: { title: 'mrl.common.112311', keepAlive: true },
    component: () => import('./ProfileMySubscribe.vue'),
  },
  {
    path: '/profile/reward',
    name: 'profile-reward',
    meta: { title: 'mrl.app.center.application.reward', keepAlive: true },
    component: () => import('./ProfileMyReward.vue'),
  },
  {
    path: '/profile/receivedAndGivenReward',
    name: 'profile-receivedAndGivenReward',
    meta: { title: 'mrl.reward.received', keepAlive: true },
    component: () => import('./ProfileReceivedAndGivenReward.vue'),
  },
]
