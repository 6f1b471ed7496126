/** Ids come from links: each stays one piece of the path, so that none leads to another service. */
export const idPath = (...ids: (string | number)[]): string =>
  ids
    .map((id) => {
      if (/^\.{0,2}$/.test(String(id))) throw { status: 404, body: {}, data: {} }
      return encodeURIComponent(id)
    })
    .join('/')
