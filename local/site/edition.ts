import { mapKeys } from '~/packages/low-code/parts/position-selector/site/map.site'
import type { Company } from './company'
import { makeId } from './ids'

/** The sample tenant's keys; the app enciphers with them, the site deciphers. */
export const cipherKeys = { key: 'starriver-key-01', multiBaseKey: 'starriver-key-02' }

/** Portals encipher the account name with it. */
export const ticketKey = 'starriver-ticket-key-for-portals'

/** What a tenant's server writes into index.html: values of `window`. */
export const editionGlobals = (company: Company, root: string): Record<string, unknown> => ({
  sponsor: company.name,
  undertake: '技术支持：星河学堂运营组',
  hotline: '服务热线:400-000-2024',
  corporateIdentity: 'starriver',
  companyId: company.id,
  companyName: company.name,
  _domain_: `${root}/app/share`,
  _version_: '12.6.0',
  appVersion: '12.6.4',
  _isOpenChangeSite_: false,
  _isOpenProxy: false,
  mrlEdition: {
    ...cipherKeys,
    ticketKey,
    // Low-code pages by key; classes take theirs only when the company has switched them on.
    paasPageIds3: {
      ojtDetail: makeId('lowCodeKey', 0),
      hourCreditDetail: makeId('lowCodeKey', 1),
      mentorDoctor: makeId('lowCodeKey', 2),
    },
    redirectTargets: [`${root}/other-service`],
    mapService: {
      api: `${root}/map`,
      pictures: `${root}/map/pictures/{z}/{x}/{y}`,
      ...mapKeys,
    },
    // Only tenants whose domain holds "saas" share these hosts.
    sharePlatform: {
      testHost: 'https://share-test.starriver.example',
      host: 'https://share.starriver.example',
      ownDomain: 'starriver.example',
    },
  },
})
