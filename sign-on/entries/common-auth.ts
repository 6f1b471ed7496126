/*
 * Runs commonAuth through start when the page loads this script.
 */
import { commonAuth } from '../pages/portal'
import { start } from '../shared/start'

start(commonAuth)
