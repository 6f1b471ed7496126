/** What was chosen as it is saved now; nothing once it was deleted: the invoice would name another one than is shown. */
export const stillSaved = <Item extends { id: string }>({ id }: Partial<Item>, saved: Item[]): Partial<Item> =>
  saved.find((item) => item.id === id) ?? {}
