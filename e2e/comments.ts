/*
 * Fills a sandbox with a post by one account and numbered comments by another, through the
 * service's own HTTP calls. The post has to exist first, as its `uri` and `cid` go into each
 * comment.
 */
import type {Sandbox} from '../sandbox/server'

interface Talk {
  /** Accounts by their short names: who posts, and who comments. */
  by: string
  from: string
  text: string
  count: number
}

const collection = 'app.zudi.feed.post'
/** The most that a server writes at once. */
const BATCH = 100

/** A new post, and so many comments on it. */
export async function writeComments(sandbox: Sandbox, {by, from, text, count}: Talk) {
  // Without a token no such header is sent, as for signing in. A refusal throws, so nothing goes
  // on with half an answer.
  const call = async (method: string, body: object, token?: string) => {
    const answer = await fetch(`${sandbox.settings.MIRVAK_SERVICE}/xrpc/com.atproto.${method}`, {
      method: 'POST',
      headers: {
        'Content-Type': 'application/json',
        ...(token && {Authorization: `Bearer ${token}`}),
      },
      body: JSON.stringify(body),
    })
    if (!answer.ok) throw new Error(`${method}: ${await answer.text()}`)
    return answer.json()
  }
  const signIn = ({handle, password}: Sandbox['accounts'][string]) =>
    call('server.createSession', {identifier: handle, password})

  const author = await signIn(sandbox.accounts[by])
  const createdAt = new Date().toISOString()
  const post = {repo: author.did, collection, record: {text, createdAt}}
  const {uri, cid} = await call('repo.createRecord', post, author.accessJwt)

  const reader = await signIn(sandbox.accounts[from])
  // The lengths vary: comment 7 has no extra sentence, comment 8 has one, comment 13 has six. Root
  // and parent are both the post, so no comment answers another.
  const comment = (number: number) => ({
    $type: 'com.atproto.repo.applyWrites#create',
    collection,
    value: {
      text: `Comment ${number}. ${'It goes on. '.repeat(number % 7)}`,
      createdAt,
      reply: {root: {uri, cid}, parent: {uri, cid}},
    },
  })
  // A count of 250 goes out as 1 to 100, 101 to 200 and 201 to 250, one batch after the other. A
  // count of 0 leaves the post alone.
  for (let first = 1; first <= count; first += BATCH) {
    const length = Math.min(BATCH, count - first + 1)
    const writes = Array.from({length}, (_, i) => comment(first + i))
    await call('repo.applyWrites', {repo: reader.did, writes}, reader.accessJwt)
  }
}
