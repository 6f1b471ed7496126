/*
 * Checks organizationLine by a table: the short company name wins over the full one, equal names
 * appear once, and missing parts leave no slash.
 */
import { expect, test } from 'vitest'
import { organizationLine } from './organizationLine'

test.each([
  [{ rootOrgShortName: '星河', rootOrgName: '星河制造', organizationName: '总装' }, '星河/总装'],
  [{ rootOrgShortName: '星河', organizationName: '星河' }, '星河'],
  [{ rootOrgName: '星河制造', organizationName: '总装' }, '星河制造/总装'],
  [{ rootOrgName: '星河制造' }, '星河制造'],
  [{ organizationName: '总装' }, '总装'],
  [{}, ''],
])('%j reads %j', (lecturer, line) => expect(organizationLine(lecturer)).toBe(line))
