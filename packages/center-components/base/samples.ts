import type { OrgPath } from '@/common/api/system.api'

/** What the page designer shows; nobody sees it in the app. */
export const sampleOrganization: OrgPath = { id: '1', organizationName: '集团>公司>人力资源部>培训组', name: '培训组' }
export const samplePerson = { fullName: '李想', name: 'lixiang', headPortraitPath: '' }
