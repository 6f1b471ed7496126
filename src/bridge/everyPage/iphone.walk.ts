/*
 * Opens every page family with an iPhone's agent and platform.
 */
import { openEveryPage } from './everyPage'

openEveryPage('iphone')
