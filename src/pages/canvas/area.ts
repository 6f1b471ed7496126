import type { AreaRoute } from '@/contracts/route'

type Opened = Parameters<Extract<AreaRoute['props'], (...args: never[]) => unknown>>[0]
const props = ({ params, query }: Opened) => ({ pageId: params.appID, query })

// Not in the build that members get: administrators design their pages in a program of their own, of which these are the doors.
export const routes: AreaRoute[] =
  import.meta.env.MODE === 'production'
    ? []
    : [
        { path: '/website/:appID(\\d+)/:page', name: 'website', props, component: () => import('./WebsitePage.vue') },
        {
          path: '/designer/:appID(\\d+)/:page',
          name: 'canvas-designer',
          props,
          component: () => import('~/packages/low-code/parts/container-canvas/editor/CanvasDesigner.vue'),
        },
      ]
