/*
 * Guesses from the ending of an address what it leads to, without any request. The lists of
 * endings are turned once into a map, which getLikelyType then asks.
 */
import {parseUrl} from '@/lib/links/urls'

export enum LikelyType {
  HTML,
  Text,
  Image,
  Video,
  Audio,
  AtpData,
  Other,
}

const {HTML, Text, Image, Video, Audio, Other} = LikelyType

const extensions = {
  [Text]: 'txt text log md markdown csv tsv css js mjs ics vcf vtt srt xml yaml yml rtf',
  [Image]: 'jpg jpeg png gif webp avif heic heif svg bmp ico tif tiff apng jxl',
  [Video]: 'mp4 m4v mov webm mkv avi mpeg mpg 3gp ogv m3u8 ts',
  [Audio]: 'mp3 m4a aac wav ogg oga opus flac weba mid midi aif aiff',
  [Other]: `pdf zip gz tar rar 7z bz2 apk dmg exe iso bin json doc docx xls xlsx ppt pptx odt ods odp
    epub torrent wasm woff woff2 ttf otf jar psd sqlite`,
}

/**
 * Object keys come back as strings, so Number restores the enum value.
 */
const types = new Map(
  Object.entries(extensions).flatMap(([type, names]) =>
    names.split(/\s+/).map(name => [name, Number(type) as LikelyType] as const),
  ),
)

/** What an address probably leads to, by the end of its path. What has no known ending is a page. */
export function getLikelyType(address: string | URL): LikelyType {
  const url = parseUrl(address)
  if (!url) return Other
  // Without a point the whole path is looked up, and its slash matches no ending. A query plays no
  // part: "b.php?c.png" ends in "php".
  const ending = url.pathname.slice(url.pathname.lastIndexOf('.') + 1).toLowerCase()
  return types.get(ending) ?? HTML
}
