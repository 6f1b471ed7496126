import { getSignList } from '../shared/class.api'
import type { ClassSign } from '../shared/class.types'
import { inOrder } from '../shared/signs'

const OFF = 4
const SIZE = 20
/** All sign-ins of a class, for what is open stands before what is over, wherever the service has them; as few at a time as it gives. */
export async function allSigns(classId: string, status: number | ''): Promise<ClassSign[]> {
  const all: ClassSign[] = []
  for (let page = 1; ; page++) {
    // Of a class without any the service may answer nothing.
    const { items, recordCount = 0 } = (await getSignList({ classId, status, page, pageSize: SIZE })) ?? {}
    if (items?.[0]?.classInfo?.signType === OFF) return []
    all.push(...(items ?? []))
    if (!items?.length || all.length >= recordCount) return inOrder(all)
  }
}
