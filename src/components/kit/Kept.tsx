import {memo, type ReactNode} from 'react'
import {isSame} from '@/base/same'

/**
 * Keeps what it shows until something else comes. Lists and pagers get their rows and pages from functions, which
 * make each anew whenever one of them changes: all would be drawn for it.
 */
export const Kept = memo(
  ({children}: {children: ReactNode}) => children,
  (before, now) => isSame(before.children, now.children),
)
