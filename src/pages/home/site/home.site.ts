import { bilingual, open, refuse, type SiteAnswers } from '~/local/site/types'

/** The footer of every home of the sample company. */
const footer = ([['/home', 'icon-com-home', '首页', 'Home'], ['/rank', 'icon-com-rank', '排行', 'Ranking'], ['/home/profile', 'icon-com-user', '我的', 'Me']] as const)
  .map(([url, img, zh, en]) => bilingual({ id: url, url, img, show: true, access: url === '/home' }, { name: [zh, en] }))

export default {
  'GET api/v1/system/home-config/id': open(({ company, query }) => {
    const home = company.homes.find(({ id }) => id === query.id) ?? refuse(404, 'no such home', 404)
    return {
      ...home,
      name: home.name,
      homeBottomNav: footer,
      homeTopNavs: { homeConfig: company.homes.filter(({ type }) => type === 0), businessConfig: company.homes.filter(({ type }) => type === 1) },
      homeOrgNavConfig: { switchStyle: 'layout-2' },
      enableDetailBrowse: {},
    }
  }),
} satisfies SiteAnswers
