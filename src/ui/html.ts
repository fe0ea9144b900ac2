import DOMPurify from 'dompurify'

// The text was written by other people and stands beside the session's token.
const controls = ['style', 'form', 'input', 'button', 'select', 'textarea']
// Links inside these aren't handed to the system's browser: they would load their page in the client's place.
const withOwnLinks = ['svg', 'math', 'map', 'area']
const unsafe = [...controls, ...withOwnLinks]

/** An end tag, or one that needs none. "<JGJ 59>" and "a<b, c>d" are what people type. */
const mark = /<\/[a-z][a-z\d]*\s*>|<(br|hr|p|li|div)\s*\/?>|<[a-z][a-z\d]*\s+[a-z-]+=[^>]*>/i

/** A text typed without marks keeps its lines, and every "<" in it. */
const marked = (text: string) => (mark.test(text) ? text : text.replaceAll('<', '&lt;').replaceAll('\n', '<br>'))

/** Ready to be shown; its marks can't borrow the client's own looks. */
export const shownHtml = (html: string) =>
  DOMPurify.sanitize(marked(html), { FORBID_TAGS: unsafe, FORBID_ATTR: ['id', 'class'] })

/** Ready to be written on: all that does no harm stays as it is. */
export const editableHtml = (html: string) => DOMPurify.sanitize(marked(html), { FORBID_TAGS: unsafe })

const structure = 'p br div b strong i em u s h1 h2 h3 h4 ul ol li blockquote table thead tbody tr th td a'.split(' ')

/** A foreign page's text without its looks. */
export const pastedHtml = (html: string) =>
  DOMPurify.sanitize(html, {
    ALLOWED_TAGS: structure,
    ALLOWED_ATTR: ['href', 'colspan', 'rowspan'],
    ALLOW_DATA_ATTR: false,
  })
