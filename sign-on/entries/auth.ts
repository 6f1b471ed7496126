/*
 * Runs signOn through start, without adding anything of its own.
 */
import { signOn } from '../pages/auth'
import { start } from '../shared/start'

start(signOn)
