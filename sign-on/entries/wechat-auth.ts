/*
 * Runs wechatAuth through start when the page loads this script.
 */
import { wechatAuth } from '../pages/portal'
import { start } from '../shared/start'

start(wechatAuth)
