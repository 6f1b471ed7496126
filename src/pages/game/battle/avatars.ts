const pictures = import.meta.glob<string>('./avatars/*.svg', { eager: true, query: '?url', import: 'default' })

/** The last "_3.png" in an address names one of the six faces that members without a portrait are given. */
function ownPicture(address: string | null | undefined): string | undefined {
  const [, number] = [...(address ?? '').matchAll(/_(\d)\.png/g)].pop() ?? []
  return pictures[`./avatars/${number}.svg`]
}

export const checkIsDefaultSrc = (address: string | null | undefined): boolean => Boolean(ownPicture(address))
/** The app's own picture for such an address; any other stays as it is. */
export const getPkAvatar = <T extends string | null | undefined>(address: T): T | string =>
  ownPicture(address) ?? address
