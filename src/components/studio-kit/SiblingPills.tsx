import {type ComponentProps, type ComponentRef, useEffect, useRef, useState} from 'react'
import {ScrollView, View} from 'react-native'
import {ChoiceChip} from '@/components/controls/ChoiceChip'
import {useReading} from '@/components/kit/reading'
import {useKitPress} from '@/components/notes/kit-press'
import {atoms as a} from '@/components/theme'
import {keyTarget, moveTo, newRow, revealOffset, scrolledTo, settle} from './sibling-row'

interface Item {
  key: string
  label: string
}

interface Props {
  items: readonly Item[]
  selectedKey?: string
  onSelect: (key: string) => void
  accessibilityLabel?: string
  accessibilityHint?: string
  testID?: string
}

type OnKeyDown = NonNullable<ComponentProps<typeof ScrollView>['onKeyDown']>

/** A row of chips of which one is chosen, as with tabs. It stays where a finger has moved it. */
export function SiblingPills({
  items,
  selectedKey,
  onSelect,
  accessibilityLabel,
  accessibilityHint,
  testID,
}: Props) {
  const reading = useReading()
  const {rtl} = reading
  const press = useKitPress(onSelect)
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null)
  const [row] = useState(newRow)
  const at = items.findIndex(({key}) => key === selectedKey)
  const selected = items[at]?.key

  const move = (x: number | undefined, animated: boolean) => {
    if (x !== undefined) scroll.current?.scrollTo({x, animated})
  }
  const measured = (note: () => void) => {
    note()
    move(settle(row, selected, rtl), false)
  }

  useEffect(() => {
    if (row.placed) move(moveTo(row, revealOffset(row, row.x, selected), rtl), true)
  }, [selected])

  const onKeyDown: OnKeyDown = event => {
    const target = keyTarget(event.nativeEvent.key ?? '', at, items.length, rtl)
    if (target === undefined || !items[target]) return
    event.preventDefault()
    if (target !== at) onSelect(items[target].key)
  }

  return (
    <ScrollView
      ref={scroll}
      horizontal
      nestedScrollEnabled
      role="tablist"
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      keyboardShouldPersistTaps="handled"
      onKeyDown={onKeyDown}
      onLayout={({nativeEvent}) =>
        measured(() => {
          row.width = nativeEvent.layout.width
        })
      }
      onContentSizeChange={width =>
        measured(() => {
          row.content = width
        })
      }
      onScroll={({nativeEvent: {contentOffset, contentSize}}) =>
        scrolledTo(row, contentOffset.x, contentSize.width, rtl)
      }
      style={{flexGrow: 0}}
      contentContainerStyle={[reading.row, a.flex_grow, a.gap_sm, a.px_lg, a.py_sm]}
    >
      {items.map(({key, label}) => (
        <View
          key={key}
          onLayout={({nativeEvent: {layout}}) =>
            measured(() => {
              row.frames.set(key, {x: layout.x, width: layout.width})
            })
          }
        >
          <ChoiceChip
            role="tab"
            name={label}
            isChosen={key === selectedKey}
            accessibilityHint={accessibilityHint}
            onPress={press && (() => press(key))}
          />
        </View>
      ))}
    </ScrollView>
  )
}
