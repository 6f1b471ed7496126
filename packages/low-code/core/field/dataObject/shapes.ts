/*
 * Declares what the values of pictures, files, people, departments and rich text consist of, and
 * the requests that some of these fields may make. Small builders make the parts, and shapeOf
 * wraps them under 'detail': a single record directly, several as an array of 'detailItem' with
 * the text 'ids' beside it. The codes are the keys by which paths reach into a value, so renaming
 * one breaks whatever is bound to it; labels are only for display.
 */
import type { ValueShape } from './dataField.types'

const text = (label: string, code: string): ValueShape => ({ label, code, dataType: 'SHORT_TEXT' })
const record = (label: string, code: string, children: ValueShape[]): ValueShape => ({
  label,
  code,
  dataType: 'OBJECT',
  children,
})
const number = (label: string, code: string): ValueShape => ({ label, code, dataType: 'INTEGER' })

/** A value that is one record, or a list of them beside their ids. */
export const shapeOf = (name: string, fields: ValueShape[], isSeveral: boolean): ValueShape[] =>
  isSeveral
    ? [
        {
          label: `${name}集合`,
          code: 'detail',
          dataType: 'ARRAY',
          children: [record(`${name}详情`, 'detailItem', fields)],
        },
        text(`${name}id集合`, 'ids'),
      ]
    : [record(`${name}详情`, 'detail', fields)]

/**
 * Pictures and files share the same codes and differ only in their labels, so what reads one can
 * read the other.
 */
const file = (name: string) => [
  text('文件类型', 'contentType'),
  text(`${name}名称`, 'filename'),
  text(`${name}id`, 'id'),
  text(`${name}路径`, 'path'),
  number(`${name}大小`, 'size'),
]
export const pictureFields = file('图片')
export const fileFields = file('文件')
/**
 * The portrait and the organization are nested records, so a path to the name of the organization
 * goes through 'organization' and then 'name'.
 */
export const personFields = [
  text('人员id', 'id'),
  text('用户名', 'name'),
  text('姓名', 'fullName'),
  record('头像', 'memberDetail', [text('头像路径', 'headPortraitPath')]),
  text('组织id', 'organizationId'),
  record('组织', 'organization', [text('组织名称', 'name')]),
]
export const departmentFields = [
  text('组织编码', 'code'),
  text('公司id', 'companyId'),
  number('depth', 'depth'),
  text('部门id', 'id'),
  number('级别', 'level'),
  text('部门名称', 'name'),
  text('部门简称', 'shortName'),
  number('排序', 'order'),
  text('部门路径', 'path'),
  number('部门状态', 'status'),
  number('部门类型', 'type'),
]
/**
 * Both forms of the text are declared, the plain one and the markup, so either can be bound
 * separately.
 */
export const richTextShape: ValueShape[] = [
  record('富文本', 'detail', [text('纯文本', 'text'), { label: '带格式的文本', code: 'html', dataType: 'RICH_TEXT' }]),
]

/**
 * The placeholders in braces stay in the uri as they are; nothing here fills them in.
 */
const asked = (uri: string) => ({ uri, method: 'GET', operatorType: 1 })
/** What fields for departments may call. */
export const departmentApis = [
  '/system/organization/granted-organization',
  '/system/paas/organization/find-by-ids',
  '/system/organization/max-grant-organization',
  'system/organization/find-children',
  '/system/organization/company-orgs',
].map(asked)
/** And those for records of a data object. */
export const recordApis = [asked('/saas/{appCode}/{objCode}/byIds')]
