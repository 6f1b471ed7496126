import { makeCatalogue } from '~/local/site/catalogue'
import { open, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import study from '../shared/site/study.site'

const DETAIL = 'GET api/v1/course-study/course-info/front/detail/:id'
const { id } = makeCatalogue().courses.talk

export default {
  /** The company keeps this course to its members: guests are refused where others get the answer that all courses have. */
  [DETAIL.replace(':id', id)]: open((call) =>
    call.member
      ? study[DETAIL]({ ...call, params: { id } } as SiteCall)
      : refuse(
          30403,
          say(
            '该课程仅对企业成员开放，请登录后学习',
            'This course is for members of the company. Please sign in to study it.',
          ),
        ),
  ),
} satisfies SiteAnswers
