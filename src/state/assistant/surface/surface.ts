import {NavigationContext} from '@react-navigation/native'
import {useContext, useEffect} from 'react'

/** What the user looks at, as far as the assistant should know. */
export type AssistantSurface =
  {kind: 'project'; ref: {id: string; title?: string}} | {kind: 'chat'; label: string}

const shown: AssistantSurface[] = []

function show(surface: AssistantSurface) {
  shown.push(surface)
  return () => {
    const at = shown.indexOf(surface)
    if (at >= 0) shown.splice(at, 1)
  }
}

/** Tells what the caller shows while its screen is in front. Outside of screens: while it is mounted. */
export function useSurfaceHere(surface: AssistantSurface | null) {
  const screen = useContext(NavigationContext)
  const text = surface && JSON.stringify(surface)
  useEffect(() => {
    if (!text) return
    let leave: (() => void) | undefined
    const enter = () => {
      leave?.()
      leave = show(JSON.parse(text))
    }
    const hide = () => {
      leave?.()
      leave = undefined
    }
    if (!screen || screen.isFocused()) enter()
    const stops = screen && [screen.addListener('focus', enter), screen.addListener('blur', hide)]
    return () => {
      for (const stop of stops ?? []) stop()
      hide()
    }
  }, [screen, text])
}

/** The one that came last. */
export const getSurface = () => shown.at(-1)

/** As questions and tool runs carry it. */
export function forWire(surface: AssistantSurface | null | undefined) {
  if (!surface) return undefined
  return surface.kind === 'project'
    ? {kind: surface.kind, ref: surface.ref}
    : {kind: surface.kind, label: surface.label}
}

/** A question about one particular thing needs what the backend knows of it. */
export const surfaceNamesAThing = (surface: AssistantSurface | undefined) =>
  surface?.kind === 'project'
