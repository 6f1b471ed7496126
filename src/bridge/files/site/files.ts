import { fileOf } from '~/local/site/store'
import type { SiteAnswers } from '~/local/site/types'

const SHEETS = ['xls', 'xlsx', 'csv']

export default {
  'GET api/v1/course-study/file-cloud/app-download': (call) => fileOf(call, call.query.id),
  'GET api/v1/course-study/file-cloud/is-cloud-file': (call) => fileOf(call, call.query.attachmentId).isCloud === 1,
  'GET api/v1/human/file/encryption-url': (call) => {
    const { configId, path } = fileOf(call, call.query.id)
    return { configId, url: path, encryption: 0 }
  },
  // Sheets are shown as web pages; any other document may be read in the app.
  'GET api/v1/human/file/down-encode-auth': (call) => {
    const { id, extention } = fileOf(call, call.query.id)
    return SHEETS.includes(extention) ? { url: `${call.root}/api/v1/course-study/sample-sheet/${id}` } : {}
  },
} satisfies SiteAnswers
