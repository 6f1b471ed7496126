/*
 * Runs oauth2Center through start when the page loads this script.
 */
import { oauth2Center } from '../pages/oauth2Center'
import { start } from '../shared/start'

start(oauth2Center)
