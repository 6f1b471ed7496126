import type { PageComponent } from '@/contracts/lowCode'

/** What every part gets; all else it asks for: `usePage`, `usePlace`, `useField`, `useEvents`. */
export interface PartProps<Attr extends object = object> {
  compData: PageComponent<Attr>
}
