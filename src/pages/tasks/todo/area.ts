/*
 * Leads two addresses to the same to-do list, one standing alone and one under home, and a third
 * to a transfer page that takes type and task id from its path. Components load on demand.
 */
import type { AreaRoute } from '@/contracts/route'

const title = 'mrl.tasks.todo'
const page = () => import('./TaskTodo.vue')

export const routes: AreaRoute[] = [
  { path: '/task/todo', name: 'taskTodo', meta: { title, auth: false, keepAlive: true }, component: page },
  {
    path: '/home/task/todo',
    name: 'home-task-todo',
    parent: 'home',
    meta: { title, hasOwnHeader: true },
    component: page,
  },
  {
    path: '/task/todo/transfer/:type/:taskId',
    name: 'taskTodoAuthTransfer',
    meta: { title, auth: false },
    component: () => import('./TodoTransfer.vue'),
  },
]
