const addressHas = (...marks: string[]): boolean => marks.some((mark) => location.href.includes(mark))

/** An administrator looks at the page before it is published: neither a guest's nor a member's visit. */
export const isPreview = (): boolean => addressHas('authPreview=1', 'previewFront=1')

/** An outside resource platform shows the app beside its own pages, or opened one of the entrance pages made for it. */
export const isResourceSide = (): boolean => addressHas('resourceSide=1')
export const isResourcePlatform = (): boolean => addressHas('#/resources-')
