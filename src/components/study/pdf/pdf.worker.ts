import './newerFunctions'
import 'pdfjs-dist/legacy/build/pdf.worker.min.mjs'
