import type { Component } from 'vue'
import type { HomeModule } from './home.types'

/** What a folder under sections/ brings for the modules that bear its name. */
export interface SectionKind {
  /** Asks for the section's data; one without has none of its own. */
  load?: (module: HomeModule, home: { homeConfigId: string; organization: string }) => Promise<unknown>
  /** Nothing to show: the section leaves no gap. */
  isEmpty?: (data: never) => boolean
  component: () => Promise<{ default: Component }>
  /** Room that the section takes while it loads, in px. */
  room: number
}

const files = import.meta.glob<SectionKind>('./sections/*/section.ts', { eager: true, import: 'default' })

/** Nothing for a kind that isn't built: the home skips it. */
export const sectionKind = (moduleCode: string): SectionKind | undefined => files[`./sections/${moduleCode}/section.ts`]
