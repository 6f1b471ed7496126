import { bilingual, open, refuse, say, type Company, type SiteAnswers } from '~/local/site/types'
import { blocks, homeNames } from '~/packages/engine/site/blocks.site'

/** The footer of every home of the sample company; guests see nothing but the home, where it is open to them. */
const footer = (
  isOpen: boolean,
): { id: string; url: string; pageId?: string; img: string; show: boolean; access: boolean; name: string }[] =>
  (
    [
      ['/home', 'icon-com-home', '首页', 'Home'],
      ['/rank', 'icon-com-rank', '排行', 'Ranking'],
      ['/home/profile', 'icon-com-user', '我的', 'Me'],
    ] as const
  ).map(([url, img, zh, en]) =>
    bilingual({ id: url, url, img, show: true, access: isOpen && url === '/home' }, { name: [zh, en] }),
  )

/** A page of the school's home that stands in its footer. */
export const SCHOOL_PAGE = 'school-shelf'
const shelf = () =>
  bilingual(
    { id: SCHOOL_PAGE, url: '', pageId: SCHOOL_PAGE, img: 'icon-com-course', show: true, access: true },
    { name: ['书架', 'Shelf'] },
  )

/** The school's home is open to guests. The company's may be opened: `site.state('guests', guests).isHomeOpen = true`. */
export const guests = () => ({ isHomeOpen: false })

/** One of the company's, or that of a single block. */
const homeOf = ({ homes }: Company, id = '') =>
  homes.find((home) => home.id === id) ??
  (blocks.has(id)
    ? { id, name: homeNames[id] ? say(...homeNames[id]) : id, type: 1, organizationId: homes[1].organizationId }
    : refuse(404, 'no such home', 404))

export default {
  'GET api/v1/system/home-config/id': open(({ company, query, state }) => ({
    ...homeOf(company, query.id),
    homeBottomNav: footer(homeOf(company, query.id).type === 1 || state('guests', guests).isHomeOpen).toSpliced(
      1,
      0,
      ...(query.id === company.homes[1].id ? [shelf()] : []),
    ),
    homeTopNavs: {
      homeConfig: company.homes.filter(({ type }) => type === 0),
      businessConfig: company.homes.filter(({ type }) => type === 1),
    },
    homeOrgNavConfig: { switchStyle: 'layout-2' },
    enableDetailBrowse: { course: true },
  })),
} satisfies SiteAnswers
