import type { AreaRoute } from '@/contracts/route'

// Not in the build that members get: the condition is known there, and the bundler drops what stands behind it.
export const routes: AreaRoute[] =
  import.meta.env.MODE === 'production'
    ? []
    : [
        { path: '/dev/components', meta: { auth: false }, component: () => import('./components/ComponentList.vue') },
        {
          path: '/dev/components/:name',
          meta: { auth: false, keepAlive: true },
          component: () => import('./components/ComponentPage.vue'),
        },
        {
          path: '/dev/designer/:pageId',
          name: 'designer',
          props: true,
          component: () => import('~/packages/low-code/parts/layout/design/DesignerPage.vue'),
        },
        { path: '/dev/screens/:name', meta: { auth: false }, component: () => import('./screens/SampleScreen.vue') },
      ]
