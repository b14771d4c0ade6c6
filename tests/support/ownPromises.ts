/**
 * Test files share processes, each in a JavaScript realm of its own. The database library learns from this function what
 * an `async` function returns, so its promise must be one of the file's realm.
 */
const digest = crypto.subtle.digest.bind(crypto.subtle);
crypto.subtle.digest = async (...options) => digest(...options);
