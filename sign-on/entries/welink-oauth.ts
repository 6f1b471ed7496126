/*
 * Runs welinkOauth through start when the page loads this script.
 */
import { welinkOauth } from '../pages/welink'
import { start } from '../shared/start'

start(welinkOauth)
