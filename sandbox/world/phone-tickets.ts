import {randomUUID} from 'node:crypto'
import {perWorld} from './per-world'
import type {World} from './world'

/** What proves that a phone number received its code, until an account is made with it. */
const tickets = perWorld(() => new Map<string, string>())

export function givePhoneTicket(world: World, phone: string) {
  const ticket = randomUUID()
  tickets(world).set(ticket, phone)
  return ticket
}

/** True once, for the number that the ticket was given for. */
export function takePhoneTicket(world: World, phone: string, ticket: string) {
  return tickets(world).get(ticket) === phone && tickets(world).delete(ticket)
}
