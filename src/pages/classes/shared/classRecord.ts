import { keepStored, readStored } from '@/common/stored'
import type { ClassInfo } from './class.types'
import { takeEarly } from './opening'

const NAME = 'CLASSINFO_NAME'
const DATA = 'CLASSINFO_DATA'

export async function loadClass(id: string): Promise<ClassInfo> {
  const record = await takeEarly('record', { id })
  keepStored(NAME, record.className, sessionStorage)
  keepStored(DATA, JSON.stringify(record), sessionStorage)
  return record
}
/** For the pages beside the class's home: they need no fresh record, but that of their own class. */
export async function getClass(id: string): Promise<ClassInfo> {
  const kept = readStored<ClassInfo | undefined>(DATA, undefined, sessionStorage)
  return kept?.id === id ? kept : loadClass(id)
}
