/*
 * Makes 20,000 colleagues by counting through short lists of names and puts them after the
 * company's own members.
 */
import { bilingual, makeId, type Company, type Member, type SiteCall } from '~/local/site/types'

const COUNT = 20_000
const SURNAMES = [...'赵钱孙李周吴郑王冯陈褚卫蒋沈韩杨朱秦尤许']
const FIRST = ['建国', '小燕', '志强', '秀兰', '海波', '晓彤', '文博', '雨桐', '国栋', '思远', '嘉怡', '振华', '佩佩']
const NAMES_EN = ['Chen Wei', 'Li Na', 'Wang Fang', 'Zhao Lei', 'Liu Yang', 'Sun Jie', 'Wu Min']

/** Colleagues who never sign in: members find them among 20,000. */
const makeColleagues = ({ members, organizations }: Company): Member[] => {
  // The first member is the pattern for the rest; its two names are dropped because bilingual is
  // given new ones.
  const [{ fullName: _name, jobName: _job, ...like }] = members as [Member]
  return Array.from({ length: COUNT }, (_, n) => {
    // Organization 0 is skipped, and the next one follows after every 20 people. For n = 45 the
    // block is 2, which gives organization 3 where there are at least four, and the name 吴志强45.
    const organization = organizations[1 + (Math.floor(n / SURNAMES.length) % (organizations.length - 1))]!
    const name = SURNAMES[n % SURNAMES.length]! + FIRST[Math.floor(n / SURNAMES.length) % FIRST.length]! + String(n)
    return bilingual(
      {
        ...like,
        id: makeId('colleague', n),
        name: `c${n}`,
        organization,
        headPortraitPath: '',
        lecturerId: null,
        expertId: null,
      },
      { fullName: [name, `${NAMES_EN[n % NAMES_EN.length]} ${n}`], jobName: ['装配工', 'Assembler'] },
    )
  })
}

/** Everybody who works at the sample company. */
export const staffOf = ({ company, state }: Pick<SiteCall, 'company' | 'state'>): Member[] => [
  ...company.members,
  ...state('colleagues', makeColleagues),
]
