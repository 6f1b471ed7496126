/*
 * Runs dingtalkAuth through start when the page loads this script.
 */
import { dingtalkAuth } from '../pages/portal'
import { start } from '../shared/start'

start(dingtalkAuth)
