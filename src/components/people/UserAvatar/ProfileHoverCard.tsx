import type {ReactNode} from 'react'

interface Props {
  did: string
  disable?: boolean
  children: ReactNode
}

/** Under a pointer, a web page could show a preview here; a phone has none. */
export const ProfileHoverCard = ({children}: Props) => children
