/*
 * Runs the postgate query and mutation against a local sandbox server, to check that saving an
 * edited gate does not drop a quote detached in the meantime. The server is started once for all
 * tests, and the app is closed after each.
 */
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// Static imports would be evaluated before this assignment, so the app's modules are imported
// dynamically below, once the settings are in place.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp} = await import('@/state/queries/testing')
const {upsertPostgate} = await import('@/state/queries/postgate/repository')
const {createPostgateRecord} = await import('@/state/queries/postgate/rules')
const {useAgent} = await import('@/state/session')
const {withQuotes} = await import('./choices')
const {usePostgateQuery, useWritePostgateMutation} = await import('./postgate')

afterEach(closeApp)
afterAll(() => sandbox.close())

const {amina, omar} = sandbox.accounts
const postUri = `at://${amina.did}/app.zudi.feed.post/3kquoted`
const quote = `at://${omar.did}/app.zudi.feed.post/3kquoting`

test('forbidding quotes keeps those detached that were detached while the form was open', async () => {
  const app = await openApp(amina, () => ({
    agent: useAgent(),
    gate: usePostgateQuery({postUri}),
    write: useWritePostgateMutation().mutateAsync,
  }))
  await app.find(({gate}) => gate.isSuccess)
  expect(app.now.gate.data).toBeNull()
  // Built while the post has no gate, so this edit knows of no detached quote.
  const edited = withQuotes(createPostgateRecord({post: postUri}), false)
  // Goes past the mutation, as a change made elsewhere would.
  await upsertPostgate({agent: app.now.agent, postUri}, async () =>
    createPostgateRecord({post: postUri, detachedEmbeddingUris: [quote]}),
  )
  await app.now.write({postUri, postgate: edited})
  const gate = await app.find(now => now.gate.data)
  expect(gate).toMatchObject({
    embeddingRules: [{$type: 'app.zudi.feed.postgate#disableRule'}],
    detachedEmbeddingUris: [quote],
  })
})
