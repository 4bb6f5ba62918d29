import type {RoomLine} from './draft'

/** One more kind of room, like most of them and without a price. */
export function newRoomLine(rooms: RoomLine[], title: string): RoomLine {
  let number = rooms.length + 1
  while (rooms.some(({key}) => key === `room-${number}`)) number++
  return {key: `room-${number}`, title, guests: 2, take: 0, rooms: 1, seeded: false}
}
