/*
 * Checks the pure helpers behind the agent form and the order of the agent list. One active agent
 * serves as the base, and the cases spread their changes over it. Request bodies are compared
 * after a round trip through JSON, where fields that are undefined vanish.
 */
import {expect, test} from 'vitest'
import type {DistributionAgent} from '@/lib/distribution/api/types'
import {changeOf, formOf, newAgentOf, switched, withOffice} from './agent-form'
import {inOrder} from './order'

/**
 * Both marks say that this agent works, so a case needs to change just one of them to stop that.
 */
const agent: DistributionAgent = {
  id: 'a1',
  name: 'Hamza',
  phone: '+212600099015',
  officeId: 'o1',
  role: 'agent',
  status: 'active',
  enabled: true,
  confirmedCount: 3,
  peopleCount: 8,
}
/** As it goes over the wire: without what says nothing. */
const sent = (body: object) => JSON.parse(JSON.stringify(body))

// The blank name is trimmed to nothing and becomes undefined, like the empty phone and the missing
// office. What remains is the id and the role.
test('an emptied text leaves what the backend holds', () => {
  const form = {...formOf(agent), name: '  ', phone: '', officeId: undefined}
  expect(sent(changeOf(agent, form))).toEqual({id: 'a1', role: 'agent'})
  const renamed = {...formOf(agent), name: ' Hamza S. '}
  expect(sent(changeOf(agent, renamed))).toMatchObject({name: 'Hamza S.', officeId: 'o1'})
})

test('an office that was deleted meanwhile keeps nobody from being saved', () => {
  const officesOf = (...ids: string[]) => ids.map(id => ({id, name: id}))
  expect(withOffice(formOf(agent), officesOf('o2')).officeId).toBeUndefined()
  expect(withOffice(formOf(agent), officesOf('o2', 'o1')).officeId).toBe('o1')
  // They could not be loaded: nobody knows.
  expect(withOffice(formOf(agent), undefined).officeId).toBe('o1')
})

// The trimmed input wins, then the display name, then the handle. Phone and office are unset and
// must be absent from the body.
test.each([
  [' Salma ', 'Salma T.', 'Salma'],
  ['  ', 'Salma T.', 'Salma T.'],
  ['', undefined, 'salma.example'],
])('a new agent called "%s" by who is called "%s" is %s', (name, displayName, expected) => {
  const user = {did: 'did:plc:salma', handle: 'salma.example', displayName}
  const body = sent(newAgentOf(user, {...formOf(), name}))
  expect(body).toEqual({did: 'did:plc:salma', name: expected, role: 'agent'})
})

// The second row has mixed marks: active but not enabled counts as not working, so switching turns
// both on.
test.each([
  ['active', true, {enabled: false, status: 'inactive'}],
  ['active', false, {enabled: true, status: 'active'}],
  ['inactive', true, {enabled: true, status: 'active'}],
])('%s and enabled %s turns into %o', (status, enabled, change) => {
  expect(switched({...agent, status, enabled})).toEqual({id: 'a1', ...change})
})

// Amina comes last despite her name, because she is not enabled. The nameless agent works and so
// stands before her. É sorts before W by localeCompare, whereas plain code order would put it
// after.
test('who works stands first, then it goes by name', () => {
  const names = inOrder([
    {...agent, name: 'Wafae'},
    {...agent, name: ''},
    {...agent, name: 'Amina', enabled: false},
    {...agent, name: 'Éloïse'},
  ]).map(({name}) => name)
  expect(names).toEqual(['Éloïse', 'Wafae', '', 'Amina'])
})
