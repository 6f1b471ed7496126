/*
 * Opens a to-do from elsewhere as one still to handle.
 */
import type { Actions } from '@/common/dispatch'
import type { TodoItem } from '../shared/tasks.api'
import { openTodo as open, TO_HANDLE } from './openTodo'

export const openTodo: Actions['openTodo'] = (item) => open(item as TodoItem, TO_HANDLE)
