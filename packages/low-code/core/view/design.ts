import type { Component, InjectionKey } from 'vue'

/** While a page is designed, lists of components are drawn by this one, and no event runs. The phone never loads it. */
export const DESIGN: InjectionKey<{ list: Component }> = Symbol('page designer')
