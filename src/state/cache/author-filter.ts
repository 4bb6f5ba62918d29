import {useEffect, useState} from 'react'
import {currentAccount} from '@/state/session/current-account'
import {profileNews} from './profile-shadow'

type Pages = readonly {
  slices: readonly {items: readonly {post: {author: {did: string}}}[]}[]
}[]

interface Flags {
  blocked: boolean
  muted: boolean
}

/** The authors of these posts whom the user has blocked or muted since: grids leave their posts out. */
export function usePostAuthorShadowFilter(pages: Pages | undefined): string[] {
  const [tracked, setTracked] = useState<ReadonlySet<string>>(new Set())
  const [flags, setFlags] = useState<ReadonlyMap<string, Flags>>(new Map())
  const account = currentAccount.useValue(now => now?.did)
  const [flagsOf, setFlagsOf] = useState(account)

  if (flagsOf !== account) {
    setFlagsOf(account)
    setFlags(new Map())
  }

  const added = authorsOf(pages).filter(did => !tracked.has(did))
  if (added.length) setTracked(new Set([...tracked, ...added]))

  useEffect(() => {
    const stops = [...tracked].map(did =>
      profileNews.listen(did, fields => {
        if (!('blockingUri' in fields) && !('muted' in fields)) return
        setFlags(now => {
          const before = now.get(did)
          const blocked =
            'blockingUri' in fields ? Boolean(fields.blockingUri) : (before?.blocked ?? false)
          const muted = fields.muted ?? before?.muted ?? false
          return new Map(now).set(did, {blocked, muted})
        })
      }),
    )
    return () => {
      for (const stop of stops) stop()
    }
  }, [tracked])

  return [...flags].flatMap(([did, {blocked, muted}]) => (blocked || muted ? [did] : []))
}

function authorsOf(pages: Pages = []): string[] {
  return pages.flatMap(({slices}) =>
    slices.flatMap(({items}) => items.map(({post}) => post.author.did)),
  )
}
