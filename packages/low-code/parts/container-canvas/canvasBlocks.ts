import type { Component } from 'vue'
import type { PageComponent } from '@/contracts/lowCode'
import { childrenOf } from '../../core/components'
import GridPart from './GridPart.vue'
import MenuPage from './menu/MenuPage.vue'

/** What stands on a canvas beside the blocks that all pages know, by name. */
export const ownBlocks = (canvas: PageComponent): Record<string, Component> => ({
  MenuPage,
  ...Object.fromEntries(childrenOf(canvas).map(({ compName }) => [compName, GridPart] as const)),
})
