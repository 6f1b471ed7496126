import { companyDay } from '@/common/format/shownTimes'
import { tagToEscape } from '@/common/html/markupText'
import { t } from '@/common/i18n/i18n'
import type { OpenedCertificate } from '../openCertificate'
import { dayParts, examOrganization, levelText, ownOrganization } from '../view/values'

/**
 * Puts the values into the places of the markup, each into the first place of its number. What the old editor wrote wrongly is mended before:
 * afterwards the same repair would make markup of what stands in a name. Places without a value are left empty.
 */
export function fillOld(html: string, values: readonly (string | undefined)[], account = ''): string {
  const bare = html.replace(/text-decoration:underline;/g, 'font-size: 0;').replace(/&gt;/g, '/>')
  const filled = new Set<number>()
  return bare.replace(/\{(\d+)\}/g, (_, digits: string) => {
    const place = Number(digits)
    if (filled.has(place)) return ''
    filled.add(place)
    if (place === ACCOUNT) return account && `<span class="member">${tagToEscape(account)}</span>`
    return tagToEscape(values[place] ?? '')
  })
}
const ACCOUNT = 8

/** The markup of an old-style certificate with what it says about the member. */
export function oldCertificate({ row, template, detail, sourceType }: OpenedCertificate): string {
  const { member, fullName, className, courseName, organizationName, issueTime, num, scoreLevel } = detail
  const valid = row.effectiveTime ? companyDay(row.effectiveTime) : t('mrl.certificate.valid.period.01')
  const values =
    sourceType === 4
      ? [member?.fullName, row.name, levelText(scoreLevel), examOrganization(detail), ...dayParts(issueTime), num]
      : [
          fullName ?? member?.fullName,
          sourceType === 3 ? className : (courseName ?? row.name),
          organizationName ?? ownOrganization(),
          ...dayParts(issueTime),
          num,
          valid,
        ]
  if (sourceType === 4) values[10] = valid
  if (sourceType === 3)
    values[10] = template.configList?.find(({ paramKey }) => paramKey === 'assessment')?.paramExamples
  return fillOld(template.htmlCode ?? '', values, detail.username)
}
