/*
 * Makes the sample company's departments and members from two tables. makePeople() builds the
 * departments first and then the members, who point to those same objects. Ids are made from
 * positions in the tables, and names and jobs are given in both languages through bilingual().
 */
import { makeId } from './ids'
import { bilingual } from './texts'

/** An organisation or department; the first of a company is the tenant itself. */
export interface Organization {
  id: string
  name: string
  /**
   * The key from the table of departments; members find their department by it.
   */
  code: string
  /** "" for the tenant. */
  parentId: string
}

export type Role = 'student' | 'director' | 'teacher' | 'lecturer' | 'expert'

export interface Member {
  id: string
  /** The account to sign in with. */
  name: string
  fullName: string
  password: string
  mobile: string
  email: string
  /** 0 man, 1 woman. */
  sex: 0 | 1
  jobName: string
  /**
   * The very object from the list of organizations, not a copy made here.
   */
  organization: Organization
  rootOrganization: Organization
  roles: Role[]
  /** Set for lecturers. */
  lecturerId: string | null
  /** Set for those whom the community asks: experts and lecturers. */
  expertId: string | null
  /** File id and path of the portrait. */
  headPortrait: string
  headPortraitPath: string
  /** 0 while the settings of the first sign-in are still due. */
  initSetting: 0 | 1
  createTime: number
}

/**
 * A parent has to be the key of another row, or '' for the tenant, which must stay first because
 * members take the first row as their root. A row put in between shifts the ids of those after it.
 */
const departments: [key: string, parent: string, zh: string, en: string][] = [
  ['company', '', '星河制造', 'Starriver Manufacturing'],
  ['production', 'company', '生产中心', 'Production'],
  ['assembly', 'production', '总装一车间', 'Assembly Hall One'],
  ['quality', 'company', '质量管理部', 'Quality'],
  ['research', 'company', '研发中心', 'Research'],
  ['people', 'company', '人力资源部', 'People and Learning'],
  ['sales', 'company', '华东销售部', 'Sales East'],
]

/** The password of every sample member. */
export const samplePassword = 'Starriver2024'

/**
 * The order matters: the position goes into ids, mobile number and creation time, and the pay book
 * gives its earlier purchases to the first member. The department must be a key from the table
 * above.
 */
const people: [
  name: string,
  zh: string,
  en: string,
  sex: 0 | 1,
  department: string,
  jobZh: string,
  jobEn: string,
  roles: Role[],
][] = [
  ['linxia', '林夏', 'Lin Xia', 1, 'assembly', '装配技师', 'Assembly technician', ['student']],
  ['zhouheng', '周衡', 'Zhou Heng', 0, 'production', '生产总监', 'Head of production', ['student', 'director']],
  ['sunyue', '孙悦', 'Sun Yue', 1, 'people', '培训经理', 'Training manager', ['student', 'teacher']],
  [
    'hemingyuan',
    '何明远',
    'He Mingyuan',
    0,
    'quality',
    '质量专家',
    'Quality expert',
    ['student', 'lecturer', 'expert'],
  ],
  ['annareed', '安娜·里德', 'Anna Reed', 1, 'research', '结构工程师', 'Structural engineer', ['student', 'lecturer']],
  ['xuqing', '许青', 'Xu Qing', 1, 'assembly', '班组长', 'Team leader', ['student']],
  ['madong', '马东', 'Ma Dong', 0, 'assembly', '装配工', 'Assembler', ['student']],
  ['tangyi', '唐怡', 'Tang Yi', 1, 'quality', '质检员', 'Inspector', ['student']],
  ['fanglei', '方磊', 'Fang Lei', 0, 'research', '工艺工程师', 'Process engineer', ['student']],
  ['tomweber', '汤姆·韦伯', 'Tom Weber', 0, 'sales', '大客户经理', 'Key account manager', ['student']],
  ['qiaoan', '乔安', 'Qiao An', 1, 'sales', '销售顾问', 'Sales consultant', ['student']],
  ['luxiaobei', '陆小北', 'Lu Xiaobei', 0, 'people', '招聘专员', 'Recruiter', ['student']],
]

export function makePeople(): { organizations: Organization[]; members: Member[] } {
  // '' stays '', which leaves the tenant without a parent. Any other key must be in the table,
  // since findIndex() would give −1.
  const idOf = (key: string) =>
    key
      ? makeId(
          'department',
          departments.findIndex(([name]) => name === key),
        )
      : ''
  const organizations = departments.map(([key, parent, zh, en]) =>
    bilingual({ id: idOf(key), code: key, parentId: idOf(parent) }, { name: [zh, en] }),
  )
  // The mobile number ends in 1200 + 37n, from 1200 to 1607 for these twelve, so it keeps four
  // digits there. The creation time moves on by a month and a day with each member; Date.UTC would
  // carry a thirteenth into the next year. Lecturers get an expert id even without the role
  // `expert`, while an expert who doesn't lecture gets no lecturer id.
  const members = people.map(([name, zh, en, sex, department, jobZh, jobEn, roles], n): Member =>
    bilingual(
      {
        id: makeId('member', n),
        name,
        password: samplePassword,
        mobile: `1380000${String(1200 + n * 37)}`,
        email: `${name}@starriver.example`,
        sex,
        organization: organizations.find(({ code }) => code === department)!,
        rootOrganization: organizations[0],
        roles,
        lecturerId: roles.includes('lecturer') ? makeId('lecturer', n) : null,
        expertId: roles.includes('lecturer') || roles.includes('expert') ? makeId('expert', n) : null,
        headPortrait: makeId('portrait', n),
        headPortraitPath: `default/M00/portraits/${name}.svg`,
        initSetting: 1 as const,
        createTime: Date.UTC(2021, n, 3 + n, 1),
      },
      { fullName: [zh, en], jobName: [jobZh, jobEn] },
    ),
  )
  return { organizations, members }
}
