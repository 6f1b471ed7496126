/*
 * Routes the addresses under /website/workflow to pages whose code is loaded once their route is
 * visited.
 */
import type { AreaRoute } from '@/contracts/route'

const title = 'mrl.tasks.workflow'

export const routes: AreaRoute[] = [
  {
    path: '/website/workflow',
    name: 'taskWorkflow',
    meta: { title, auth: false },
    component: () => import('./WorkflowTask.vue'),
    children: [
      {
        path: 'paasrend/:id',
        name: 'taskWorkflow-paasPage',
        meta: { title, auth: false },
        props: { showAppTitle: false },
        // The path has no leading slash, so it continues the parent's: id 5 stands at
        // /website/workflow/paasrend/5.
        component: () => import('./WorkflowForm.vue'),
      },
    ],
  },
  {
    path: '/website/workflow/uploadfile',
    name: 'uploadfileList',
    meta: { title: 'mrl.464297287695339520', auth: false },
    component: () => import('./ApproveLog.vue'),
  },
]
