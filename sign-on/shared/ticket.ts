import { DES } from 'des.js'
import { edition } from '@/common/settings/site'

/** The ticket key is shared with the portals and the security centre; the cipher takes its first eight bytes. */
const cipher = (type: 'encrypt' | 'decrypt') =>
  DES.create({ type, key: [...new TextEncoder().encode(edition('ticketKey', ''))].slice(0, 8) })
const run = (type: 'encrypt' | 'decrypt', bytes: ArrayLike<number>) => {
  const machine = cipher(type)
  return Uint8Array.from([...machine.update(bytes), ...machine.final()])
}

export const encode = (text: string): string =>
  text ? btoa(String.fromCharCode(...run('encrypt', new TextEncoder().encode(text)))) : text
/** Throws on what isn't a ticket. */
export const decode = (text: string): string =>
  new TextDecoder('utf-8', { fatal: true }).decode(
    run(
      'decrypt',
      Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0)),
    ),
  )

/** Anybody can write a link with an account name: it counts only where the edition's portals can do no better. */
export const isTicketKind = (ticketType: string): boolean => ticketType !== '2' || edition('plainTickets', false)

/** The enciphered account name out of a portal's ticket; empty for a damaged one. */
export function codeOf(ticket: string, ticketType: string): string {
  if (ticketType === '1') return ticket
  if (ticketType === '2') return encode(ticket)
  try {
    return encode(decode(ticket).split('&')[1] ?? '')
  } catch (error) {
    console.warn('ticket', error)
    return ''
  }
}
