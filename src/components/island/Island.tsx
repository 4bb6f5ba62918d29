import {type ReactNode, useEffect, useEffectEvent, useState} from 'react'
import type {SharedValue} from 'react-native-reanimated'
import {registerAccountReset} from '@/base/account-scope'
import type {Landing} from '@/state/shell/islands/landing'
import {registerIslandReturn} from '@/state/shell/islands/open-from-island'
import {LandingContext} from './context'
import {COVER_MS, endsWithin, useIslandHost} from './host'
import {LandingLayer, LandingPicture} from './landing/layers'
import type {IslandLook} from './look'
import {SpineIslandShell} from './SpineIslandShell'

interface Props<Request> extends Omit<IslandLook, 'children'> {
  /** What it is open on; null while it is closed. */
  of: Request | null
  /** Closes it in its store. */
  onClose: () => void
  /** By which name screens open from it. */
  name: string
  /** Opens it again on what it was last open on: back from a screen that it flew to leads here. */
  reopen?: () => void
  progress?: SharedValue<number>
  children: (request: Request, close: (after?: () => void) => void) => ReactNode
}

/**
 * An island that is there while its store holds a request. It keeps the last one while it goes, but
 * never beyond its account.
 */
export function Island<Request>(props: Props<Request>) {
  const {of, onClose} = props
  const [kept, setKept] = useState(of)
  if (of !== null && of !== kept) setKept(() => of)

  /** What waits beneath until the island has come into view over it. */
  const [beneath, setBeneath] = useState<() => void>()
  const comeBack = useEffectEvent((covered: () => void) => {
    const leave = endsWithin(COVER_MS + 400, () => {
      setBeneath(undefined)
      covered()
    })
    setBeneath(() => leave)
    props.reopen?.()
  })
  const returns = props.reopen !== undefined
  useEffect(() => {
    if (returns) return registerIslandReturn(props.name, done => comeBack(done))
  }, [props.name, returns])

  const vanish = useEffectEvent(() => {
    if (of !== null) onClose()
    setKept(null)
  })
  useEffect(() => registerAccountReset(`island ${props.name}`, () => vanish()), [props.name])

  if (kept === null) return null
  const onGone = () => {
    setKept(null)
    setBeneath(undefined)
  }
  return <OpenIsland {...props} request={kept} onGone={onGone} onCovered={beneath} />
}

interface OpenProps<Request> extends Props<Request> {
  request: Request
  onGone: () => void
  onCovered?: () => void
}

function OpenIsland<Request>({
  of,
  request,
  name,
  progress,
  onClose,
  onGone,
  onCovered,
  children,
  ...look
}: OpenProps<Request>) {
  const isOpen = of !== null
  const [landing, setLanding] = useState<Landing>()
  const [flight, setFlight] = useState(look.growsInto?.landing)
  const host = useIslandHost({
    name,
    isOpen,
    progress,
    onClose,
    onGone,
    onCovered,
    onExit(key) {
      setFlight(key)
      landing?.measure()
    },
  })
  const {exitGrow} = host
  const above = flight && (
    <>
      <LandingPicture landingKey={flight} exitGrow={exitGrow} />
      {landing?.key === flight && <LandingLayer landing={landing} exitGrow={exitGrow} />}
    </>
  )
  return (
    <SpineIslandShell {...look} host={host} name={name} leaving={!isOpen} above={above}>
      <LandingContext.Provider value={{exitGrow, setLanding}}>
        {children(request, host.close)}
      </LandingContext.Provider>
    </SpineIslandShell>
  )
}
