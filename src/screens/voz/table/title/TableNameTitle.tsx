/*
 * Shows the table's name and, for the owner of a table that is not quick, turns it into a field on
 * a tap. `typed` holds the draft and is null while the field is closed. `finish` closes the field
 * and sends a changed name through `layout`, after which the name waits in `pending` until the
 * table carries it or an error refuses it. A refused name reopens the field with the same text.
 * Through `flush` a parent can finish an open edit without waiting for the field to lose focus.
 */
import {useLingui} from '@lingui/react/macro'
import {type RefObject, useEffect, useEffectEvent, useRef, useState} from 'react'
import {StyleSheet} from 'react-native'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {S, SFONT} from '@/lib/voz/look/look'
import {ownerNameOf, renameOf, suggestedTableName, tableTitle} from '@/lib/voz/table/names'
import type {VozTableHook} from '@/state/voz/online/useSigTable'
import {TableNameField} from './TableNameField'

interface Props {
  t: Pick<VozTableHook, 'table' | 'error' | 'layout'>
  me: string | null
  /** Takes a name that is being typed as it is. */
  flush?: RefObject<(() => void) | null>
  /** Small, over the board: it is only read there. */
  compact?: boolean
}

/** What the table is called. Its owner taps the name to change it. */
export function TableNameTitle({t: line, me, flush, compact = false}: Props) {
  const {t, i18n} = useLingui()
  const {row, textStart, inLine} = useReading()
  const {table, error, layout} = line
  const [typed, setTyped] = useState<string | null>(null)
  /** Sent, and not confirmed yet. */
  const [pending, setPending] = useState<string>()
  /** Refused, and given back to be changed. */
  const [restored, setRestored] = useState<string>()
  // A ref, because the submit key and the blur can both call the same `finish` before a new
  // render, when `typed` still holds the old draft. State would not yet show the second call that
  // the first has finished.
  const isDone = useRef(false)
  const translate = i18n._.bind(i18n)
  const mayEdit = !compact && !!table && !table.quick && !!me && table.owner === me
  // The draft alone does not keep the field open: if the right to edit goes away, the plain title
  // comes back at once.
  const isOpen = typed !== null && mayEdit

  const open = (name: string) => {
    isDone.current = false
    setTyped(name)
  }

  // Set during render, so React renders again straight away. The condition is false once `pending`
  // is cleared, which ends the loop.
  if (pending !== undefined && table?.name === pending) setPending(undefined)
  const refused = useEffectEvent((code: string) => {
    if (code !== 'name_not_allowed' || pending === undefined) return
    setPending(undefined)
    // The owner has already begun another edit. Their new draft wins over the refused name.
    if (typed !== null) return
    open(pending)
    setRestored(pending)
  })
  // The effect depends on the key and not on the code, so two refusals in a row with the same code
  // are both handled.
  const errorKey = error?.key
  // Each report is another one
  useEffect(() => {
    if (error) refused(error.code)
  }, [errorKey])

  const finish = () => {
    // The key and the lost focus both say that it is done.
    if (typed === null || !table || isDone.current) return
    isDone.current = true
    setTyped(null)
    const name = renameOf(table, typed, translate)
    // Null means there is nothing to send. A refused name that comes back unchanged is not sent a
    // second time either.
    if (name === null || name === restored) return
    layout({name})
    if (name) setPending(name)
  }
  // There is no dependency list on purpose: `finish` closes over `typed`, so the ref has to be
  // refilled after each render. With a list that missed a keystroke, `flush` would send an older
  // draft.
  useEffect(() => {
    if (!flush) return
    flush.current = isOpen ? finish : null
    return () => {
      flush.current = null
    }
  })

  if (!table) return null
  const title = tableTitle(table, translate)
  if (isOpen) {
    return (
      <TableNameField
        value={typed}
        placeholder={suggestedTableName(ownerNameOf(table) ?? table.name, translate)}
        onChangeText={setTyped}
        onDone={finish}
      />
    )
  }
  const words = (
    <Text
      accessibilityRole={mayEdit ? undefined : 'header'}
      numberOfLines={compact ? 2 : 1}
      maxFontSizeMultiplier={compact ? 1.1 : undefined}
      style={[textStart, styles.title, compact && styles.compact]}
    >
      {inLine(title)}
    </Text>
  )
  if (!mayEdit) return words
  return (
    <Press
      testID="sigTableName"
      role="button"
      accessibilityLabel={title}
      accessibilityHint={t`Changes the name`}
      hitSlop={{top: 10, bottom: 10, left: 8, right: 8}}
      onPress={() => open(title)}
      style={[row, styles.button]}
    >
      {words}
      <Pencil size={14} style={{color: S.textSoft}} />
    </Press>
  )
}

const styles = StyleSheet.create({
  title: {flexShrink: 1, color: S.goldBright, fontSize: SFONT.title, fontWeight: '800'},
  compact: {fontSize: SFONT.small, lineHeight: 15},
  button: {alignItems: 'center', gap: 6, flexShrink: 1},
})
