/** Classes that are over, as their lists hand it on. Only how a page looks: the server refuses by itself. */
export const isReadOnly = (status?: string | number): boolean => ['7', '8'].includes(String(status))
