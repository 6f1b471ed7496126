/*
 * Serves the action `openTodo`; its code loads when called.
 */
import type { ServedActions } from '@/common/dispatch'

export default { openTodo: () => import('./openTodoItem') } satisfies ServedActions
