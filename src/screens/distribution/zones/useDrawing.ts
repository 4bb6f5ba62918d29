import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {useAskBeforeChange, useHold} from '@/components/forms/hold'
import {useTellUnsaved} from '@/components/forms/unsaved'
import type {GeoPolygon, Neighborhood} from '@/lib/distribution/api/types'
import {type Corners, TOO_FEW_POINTS, type ZoneMessage} from '@/lib/distribution/zones-map'
import {DISTRIBUTION_KEYS} from '@/state/distribution/queries/keys'
import {useNeighborhoodMutations} from '@/state/distribution/queries/mutations'
import {useSend} from '@/state/distribution/useSend'
import {useOpenForm} from '@/state/kept-forms'
import {askFirst} from '@/state/shell/ask-first'
import {catchSecondTap} from '@/state/shell/layers'

interface Drawing {
  /** The zone that is drawn. */
  id?: string
  count: number
  corners: Corners
}

const NOTHING: Drawing = {count: 0, corners: []}

/** Which zone is chosen, and which one is being drawn, by what the map's page tells. */
export function useDrawing(zones: readonly Neighborhood[], first?: string) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const {update} = useNeighborhoodMutations()
  const {isBusy, error, setError, send} = useSend()
  const [isReady, setReady] = useState(false)
  const {form: drawing, change} = useOpenForm('shape of a zone', NOTHING)
  const {count, corners} = drawing
  // While its drawing waited, somebody else may have deleted it.
  const drawnId = zones.find(({id}) => id === drawing.id)?.id
  const [chosenId, choose] = useState(drawnId ?? first)

  const draw = (id: string | undefined) => {
    // Other buttons take the place of the one that was pressed.
    catchSecondTap()
    setError(undefined)
    change({...NOTHING, id})
  }
  const stop = () => draw(undefined)
  const saveShape = (polygon: GeoPolygon) => {
    if (drawnId === undefined) return
    send({
      act: () => update.mutateAsync({id: drawnId, polygon}),
      failed: t`The shape could not be saved.`,
      done() {
        // It stays where it was drawn until the zones are here again.
        queryClient.setQueryData<Neighborhood[]>([DISTRIBUTION_KEYS.neighborhoods], zones =>
          zones?.map(zone => (zone.id === drawnId ? {...zone, polygon} : zone)),
        )
        stop()
      },
    })
  }
  const hear = (message: ZoneMessage) => {
    switch (message.type) {
      case 'ready':
        return setReady(true)
      case 'select':
        return choose(message.id)
      case 'draftPoints':
        setError(undefined)
        return change({count: message.count, corners: message.corners})
      case 'drawn':
        return saveShape(message.polygon)
      case 'error':
        return setError(
          message.message === TOO_FEW_POINTS
            ? t`A shape needs at least three points.`
            : message.message,
        )
    }
  }
  const cancel = async () => {
    const isSure =
      !count ||
      (await askFirst({
        title: t`Stop drawing?`,
        message: t`The points that you have set will be lost.`,
        no: t`Keep drawing`,
        yes: t`Stop`,
        isDestructive: true,
      }))
    if (isSure) stop()
    return isSure
  }
  // What is being saved needs nobody who waits for it: they hear if it fails.
  const isDrawing = drawnId !== undefined && !isBusy
  useHold(isDrawing, () => void cancel())
  useAskBeforeChange(isDrawing && count > 0, true)
  const leave = async (go: () => void) => {
    if (await cancel()) go()
  }
  useTellUnsaved(isDrawing && count ? go => void leave(go) : null)
  return {
    isReady,
    chosenId,
    choose,
    drawnId,
    corners,
    count,
    isBusy,
    error,
    start: draw,
    hear,
    cancel,
  }
}
