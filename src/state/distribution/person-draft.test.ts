/*
 * Checks the drafts of a person against the sealed store that also holds the register. Drafts are
 * told apart by account and by the agent they are for, so the tests write under one key and read
 * under another.
 */
import {expect, test} from 'vitest'
import {forgetRegister, registerStoreOf} from '@/lib/distribution/api/kept'
import {EMPTY_FORM} from '@/lib/distribution/person-form'
import {openSealedStore} from '@/platform/sealed-store'
import {dropPersonDraft, keepPersonDraft, readPersonDraft} from './person-draft'

const did = 'did:plc:agent'
const other = 'did:plc:other'
const draft = {form: {...EMPTY_FORM, cin: 'AB1', lastName: 'Tazi'}, agentId: 'a'}

test('a person that was begun is there for whoever began, until it is saved or the register goes', async () => {
  await keepPersonDraft(did, draft)
  expect([await readPersonDraft(did), await readPersonDraft(other)]).toEqual([draft, undefined])
  await dropPersonDraft(did)
  expect(await readPersonDraft(did)).toBeUndefined()

  await keepPersonDraft(did, draft)
  forgetRegister(did)
  expect(await readPersonDraft(did)).toBeUndefined()
})

test('a person for one agent is in nobody else’s form', async () => {
  await keepPersonDraft(did, draft, 'omar')
  expect([await readPersonDraft(did), await readPersonDraft(did, 'fatima')]).toEqual([
    undefined,
    undefined,
  ])
  // Without an agent this removes the key "new-person" alone; "new-person omar" is another key and
  // stays.
  await dropPersonDraft(did)
  expect(await readPersonDraft(did, 'omar')).toEqual(draft)
})

test('what can not be read is no person', async () => {
  const store = await openSealedStore(registerStoreOf(did))
  // The first text is not JSON, the second is JSON but no object, and the third has a form that is
  // null.
  for (const text of ['{', '7', '{"form": null}']) {
    store.set('new-person', text)
    expect(await readPersonDraft(did)).toBeUndefined()
  }
})
