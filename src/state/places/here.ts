import {useEffect, useState} from 'react'
import {createLatest} from '@/base/latest'
import type {Point} from '@/lib/places/geocode'
import {locate, mayLocate, quietPoint} from '@/lib/places/here'

export type LocateStatus = 'looking' | 'done' | 'denied' | 'failed'

interface Here {
  point?: Point
  status: LocateStatus
}

/**
 * Where the phone is. Once found, the point stays until another is. For pages that follow the phone; the
 * app's own road is `locate`, asked when somebody wants it.
 */
export function useHere() {
  const [here, setHere] = useState<Here>({status: 'looking'})
  const [passes] = useState(createLatest)
  const look = async () => {
    const isCurrent = passes.start()
    setHere(({point}) => ({point, status: 'looking'}))
    const found = await locate()
    if (isCurrent()) setHere(({point}) => ({point, ...found}))
  }
  useEffect(() => {
    void look()
    return passes.cancel
  }, [])
  return {...here, retry: () => void look()}
}

/** Around which point to look: the given one, else where the phone was, if it may tell. Asks nobody. */
export function useQuietNear(near?: Point): Point | undefined {
  const [last, setLast] = useState<Point>()
  const isGiven = near !== undefined
  useEffect(() => {
    if (isGiven) return
    let isHere = true
    void quietPoint().then(point => isHere && setLast(point))
    return () => {
      isHere = false
    }
  }, [isGiven])
  return near ?? last
}

/** Whether "here" can be offered as a place. */
export function useMayLocate(): boolean {
  const [may, setMay] = useState(false)
  useEffect(() => {
    let isHere = true
    void mayLocate().then(answer => isHere && setMay(answer))
    return () => {
      isHere = false
    }
  }, [])
  return may
}
