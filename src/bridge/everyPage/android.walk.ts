/*
 * Opens every page family with an Android phone's agent.
 */
import { openEveryPage } from './everyPage'

openEveryPage('android')
