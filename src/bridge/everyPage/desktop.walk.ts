/*
 * Opens every page family with a Windows desktop browser's agent.
 */
import { openEveryPage } from './everyPage'

openEveryPage('desktop')
