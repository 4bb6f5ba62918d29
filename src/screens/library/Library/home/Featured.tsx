/*
 * Lays the given documents out as a sideways row of large cards under one heading, in the order in
 * which they come. A card is handed the open function itself as its onPress.
 */
import {useLingui} from '@lingui/react/macro'
import {DocumentCarouselCard} from '@/components/library/BrowseCards'
import {SectionHeader} from '@/components/library/SectionHeader'
import {useOpenDocument} from '@/components/library/useOpenDocument'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import type {LibraryDocument} from '@/lib/library/api/types'
import {SPACE} from '@/lib/library/look'

/** What the library would lay into one's hands. */
export function Featured({documents}: {documents: readonly LibraryDocument[]}) {
  const {t} = useLingui()
  const open = useOpenDocument()
  // An empty list takes the heading away as well; Shelves passes one while there is no featured
  // data.
  if (!documents.length) return null
  return (
    <>
      <SectionHeader label={t`Worth your time`} />
      <DraggableScrollView
        contentContainerStyle={{
          gap: SPACE.md,
          paddingHorizontal: SPACE.lg,
          paddingBottom: SPACE.xl,
        }}
      >
        {documents.map(doc => (
          <DocumentCarouselCard key={doc.slug} doc={doc} onPress={open} />
        ))}
      </DraggableScrollView>
    </>
  )
}
