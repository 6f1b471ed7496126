/*
 * Runs freeAuth through start when the page loads this script.
 */
import { freeAuth } from '../pages/portal'
import { start } from '../shared/start'

start(freeAuth)
