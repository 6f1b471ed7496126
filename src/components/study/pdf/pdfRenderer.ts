/*
 * Gives the renderer its worker's address, after the lacking functions stand.
 */
import './newerFunctions'
import { getDocument, GlobalWorkerOptions } from 'pdfjs-dist/legacy/build/pdf.mjs'
import worker from './pdf.worker?worker&url'

GlobalWorkerOptions.workerSrc = worker
export { getDocument, worker }
