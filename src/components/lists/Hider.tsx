/** Covers a piece of content that moderation hides: `import * as Hider from '…/Hider'`. */
import {useLingui} from '@lingui/react/macro'
import {createContext, type ReactNode, useContext, useState} from 'react'
import {Pressable, View} from 'react-native'
import type {ModerationUI} from '@/atproto/moderation/decision'
import {useDialogControl} from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {ModerationDetailsDialog} from '@/components/moderation/ModerationDetailsDialog'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/**
 * What `Outer` hands down to `Mask` and `Content`. The two read the same `isHidden`, so exactly
 * one of them shows its children.
 */
interface Hidden {
  isHidden: boolean
  /** Shows what is hidden, where that is allowed. */
  reveal?: () => void
  /** Opens the reason. */
  explain: () => void
}

/**
 * Without an `Outer` above, nothing counts as hidden: `Content` shows its children and `Mask`
 * renders nothing.
 */
const HiderContext = createContext<Hidden>({isHidden: false, explain() {}})
HiderContext.displayName = 'Hider'

/** For masks with controls of their own. */
export const useHider = () => useContext(HiderContext)

interface OuterProps {
  modui: ModerationUI | undefined
  /**
   * Shows the content from the start in spite of a blur, without the mask.
   */
  isContentVisibleInitialState?: boolean
  /**
   * Decides whether there is a `reveal` at all; without it the mask has no Show button and can
   * only explain.
   */
  allowOverride?: boolean
  children: ReactNode
}

export function Outer({
  modui,
  isContentVisibleInitialState = false,
  allowOverride = false,
  children,
}: OuterProps) {
  // Goes one way: once revealed, the content stays visible until this component is mounted anew.
  const [isRevealed, setRevealed] = useState(false)
  const reasons = useDialogControl()
  // The first blur stands for all of them, and it is also the one the dialog explains. With no
  // `modui`, or with an empty list of blurs, it is undefined and nothing is hidden.
  const cause = modui?.blurs[0]
  const hidden = {
    isHidden: cause !== undefined && !isRevealed && !isContentVisibleInitialState,
    reveal: allowOverride ? () => setRevealed(true) : undefined,
    explain: reasons.open,
  }
  return (
    <HiderContext.Provider value={hidden}>
      {children}
      {cause && <ModerationDetailsDialog control={reasons} cause={cause} />}
    </HiderContext.Provider>
  )
}

/**
 * Hidden children aren't mounted at all, so they run no effects, and whatever state they have
 * begins afresh on reveal.
 */
export const Content = ({children}: {children: ReactNode}) =>
  useHider().isHidden ? null : children

/** One line in place of the content. It opens the reason; at its end one can look all the same. */
export function Mask({children}: {children: ReactNode}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const {isHidden, reveal, explain} = useHider()
  if (!isHidden) return null
  return (
    <View style={[row, a.align_center, a.gap_sm]}>
      <Pressable
        role="button"
        accessibilityHint={t`Explains why this is covered`}
        hitSlop={8}
        onPress={event => {
          // The mask can sit inside a pressable row, as in a list card; without this the press
          // would open the row as well as the reason.
          event.stopPropagation()
          explain()
        }}
        style={a.flex_shrink}
      >
        {children}
      </Pressable>
      {reveal && (
        <Pressable
          role="button"
          hitSlop={8}
          onPress={event => {
            // Keeps the press from the row around it here, too, so that Show only uncovers the
            // content.
            event.stopPropagation()
            reveal()
          }}
        >
          <Text style={[a.text_sm, a.font_semi_bold, atoms.text_contrast_high]}>{t`Show`}</Text>
        </Pressable>
      )}
    </View>
  )
}
