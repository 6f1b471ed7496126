/*
 * Opens every page family as Android, with thinned-out JSON answers.
 */
import { openEveryPage } from './everyPage'

openEveryPage('android', { isSparse: true })
