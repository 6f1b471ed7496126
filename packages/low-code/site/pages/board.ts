import { makeId } from '~/local/site/types'
import { page, text } from '../build'
import type { SamplePage } from '../lowCode.site'

/** A widget of the homes on a page of one's own. */
const board: SamplePage = () =>
  page(makeId('lowCodeBoard', 0), '学习看板 | Learning board', [
    text('head0001', '本周推荐 | This week'),
    {
      compName: 'AppLecturer',
      name: 'AppLecturer',
      density: '2x4',
      type: 'business',
      compAttr: { uid: 'lect0001', moduleUniqeId: 'lecturers', name: '讲师风采 | Our lecturers', nameIsShow: true },
    },
  ])
export default board
