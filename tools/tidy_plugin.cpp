// A clang-tidy plugin: leaves out what comes from a precompiled header, which clang-tidy would visit again in every translation
// unit. That makes it several times faster.
#include <clang-tidy/ClangTidyCheck.h>
#include <clang-tidy/ClangTidyModule.h>
#include <clang-tidy/ClangTidyModuleRegistry.h>
#include <clang/Lex/Preprocessor.h>
#include <clang/Serialization/ASTReader.h>

namespace {

using namespace clang;

// Not a check: clang-tidy offers plugins no other way to act before its checks run.
class SkipPrecompiled : public tidy::ClangTidyCheck {
public:
    SkipPrecompiled(StringRef name, tidy::ClangTidyContext* context) : ClangTidyCheck(name, context) {}

    void registerPPCallbacks(const SourceManager&, Preprocessor* main, Preprocessor*) override { preprocessor = main; }
    // Without a matcher there would be no call at the start.
    void registerMatchers(ast_matchers::MatchFinder* finder) override {
        finder->addMatcher(ast_matchers::translationUnitDecl(), this);
    }
    void check(const ast_matchers::MatchFinder::MatchResult&) override {}

    void onStartOfTranslationUnit() override {
        auto* precompiled = static_cast<ASTReader*>(preprocessor->getExternalSource());
        if (!precompiled) return;
        auto& context = precompiled->getContext();
        std::vector<Decl*> parsed;
        for (auto* declaration : context.getTranslationUnitDecl()->noload_decls()) {
            if (!declaration->isFromASTFile()) parsed.push_back(declaration);
        }
        context.setTraversalScope(parsed);
    }

private:
    Preprocessor* preprocessor = nullptr;
};

struct Module : tidy::ClangTidyModule {
    void addCheckFactories(tidy::ClangTidyCheckFactories& factories) override {
        factories.registerCheck<SkipPrecompiled>("plugin-skip-precompiled");
    }
};

tidy::ClangTidyModuleRegistry::Add<Module> module("plugin", "");

}  // namespace
