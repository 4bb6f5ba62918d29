import {randomUUID} from 'node:crypto'
import type {World} from './world'

/** What proves that a phone number received its code, until an account is made with it. */
const tickets = new WeakMap<World, Map<string, string>>()

export function givePhoneTicket(world: World, phone: string) {
  const given = tickets.get(world) ?? new Map<string, string>()
  const ticket = randomUUID()
  tickets.set(world, given.set(ticket, phone))
  return ticket
}

/** True once, for the number that the ticket was given for. */
export function takePhoneTicket(world: World, phone: string, ticket: string) {
  const given = tickets.get(world)
  return given?.get(ticket) === phone && given.delete(ticket)
}
