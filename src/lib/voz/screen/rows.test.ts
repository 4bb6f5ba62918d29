/*
 * Pins which rows lobbyRows gives and in what order, by turning its result into one string of
 * words. Every case lays a few changed fields over FIRST, so a new lobby field needs its plain
 * value there.
 */
import {expect, test} from 'vitest'
import {lobbyRows} from './rows'

const FIRST = {
  home: true,
  saved: false,
  hasSession: true,
  tables: true,
  liveTable: null,
  seatBack: null,
  invites: 0,
  taught: false,
}

test.each([
  ['a first visit', {}, 'lesson quick teams here'],
  ['five invites', {invites: 5}, 'invites:2+3 lesson quick teams here'],
  ['fewer than none', {invites: -1, taught: true}, 'quick teams here'],
  ['signed out', {hasSession: false, invites: 3, liveTable: 'ABCD'}, 'lesson quick teams here'],
  ['without tables', {tables: false, invites: 3, seatBack: {}}, 'lesson teams here'],
  ['a seat and a match', {seatBack: {}, saved: true}, 'seat resume quick teams here'],
  ['a live table', {liveTable: 'ABCD', saved: true}, 'resume@ quick teams here'],
  ['elsewhere', {home: false, liveTable: 'ABCD', invites: 2}, 'house! teams here'],
  ['elsewhere, with a match', {home: false, saved: true}, 'resume house teams here'],
])('%s', (_, lobby, expected) => {
  // The marks carry what a bare row name would hide: five invites read 2+3, two shown and three
  // more; @ is an online match, and ! a house row that leads.
  const said = lobbyRows({...FIRST, ...lobby}).map(row => {
    if (row.row === 'invites') return `invites:${row.shown}+${row.more}`
    if (row.row === 'resume') return row.online ? 'resume@' : 'resume'
    return row.row === 'house' && row.lead ? 'house!' : row.row
  })
  expect(said.join(' ')).toBe(expected)
})
